using Qingshi.Play;
using Qingshi.Sheets;

try
{
    // A plain start has nothing to read, and the reader of command lines would take a moment to compile.
    return args.Length == 0 ? Launcher.Play() : CommandLine.Run(args);
}
catch (Exception failure) when (failure is ContentException or InvalidOperationException or IOException or InvalidDataException)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
