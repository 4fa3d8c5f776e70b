// The world, its clock and the window are one for the whole process, as in the game.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
