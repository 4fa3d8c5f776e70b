using Qingshi.Play;

AppDomain.CurrentDomain.UnhandledException += (_, end) => Trouble.Crash((Exception)end.ExceptionObject);
try
{
    // A plain start has nothing to read, and the reader of command lines would take a moment to compile.
    if (args.Length == 0) return Launcher.Play();
    Terminal.Join();
    return CommandLine.Run(args);
}
catch (Exception failure) when (Trouble.Explain(failure) != null)
{
    Trouble.Tell(failure);
    return 1;
}
