using Qingshi.Play;
using Qingshi.Sheets;

AppDomain.CurrentDomain.UnhandledException += (_, end) => Terminal.Crash((Exception)end.ExceptionObject);
try
{
    // A plain start has nothing to read, and the reader of command lines would take a moment to compile.
    if (args.Length == 0) return Launcher.Play();
    Terminal.Join();
    return CommandLine.Run(args);
}
catch (Exception failure) when (failure is ContentException or InvalidOperationException or IOException or InvalidDataException)
{
    Terminal.Complain(failure.Message, failure is FolderTakenException ? "遊戲已經開著了，不必再開一次。" : null);
    return 1;
}
