// Managers are single instances and the world is one, as in the game.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
