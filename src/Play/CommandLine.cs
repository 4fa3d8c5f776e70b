using System.CommandLine;
using System.CommandLine.Parsing;
using System.Net;
using Qingshi.Client.Core;

namespace Qingshi.Play;

/// <summary>What the game can be told at its start.</summary>
static class CommandLine
{
    static readonly Option<(string Host, ushort Port)?> s_server = new("--server")
    {
        HelpName = "HOST:PORT", CustomParser = ReadServer,
        Description = "Plays on another server, such as 192.168.1.5:7001.",
    };

    static readonly Option<IPAddress?> s_serve = new("--serve")
    {
        HelpName = "ADDRESS", Arity = ArgumentArity.ZeroOrOne, CustomParser = ReadAddress,
        Description = "Runs only the server: for this machine, or at one of its addresses for others too.",
    };

    static readonly Option<string?> s_updates = new("--updates")
    {
        HelpName = "ADDRESS|FOLDER",
        Description =
            "With --server: the address where newer content comes from. With --serve: the folder of published content to give out.",
    };

    static readonly Option<bool> s_testPayments = new("--test-payments")
    {
        Description = "With --serve, credits what players of this same machine recharge for.",
    };

    static readonly Option<bool> s_gm = new("--gm")
    {
        Description =
            "Lets players of the own server set their level, their items and its clock, to try things. F1 in the city opens the console; " +
            "with --server, if both sides have been started so.",
    };

    static readonly Option<bool> s_noTutorial = new("--no-tutorial")
    {
        Description = "Leads no player of the own server by the hand.",
    };

    public static int Run(string[] args)
    {
        var root = new RootCommand("Plays the game, with a server of its own unless told otherwise.")
        {
            s_server, s_serve, s_updates, s_testPayments, s_gm, s_noTutorial,
        };
        root.HelpName = "play";
        root.Validators.Add(Check);
        root.SetAction(Start);
        using var complaint = new StringWriter();
        int result = root.Parse(args).Invoke(new() { EnableDefaultExceptionHandler = false, Error = complaint });
        if (complaint.ToString().Trim() is { Length: > 0 } reason) Terminal.Complain(reason);
        return result;
    }

    static int Start(ParseResult words)
    {
        var (updates, gm, lessons) = (words.GetValue(s_updates), words.GetValue(s_gm), !words.GetValue(s_noTutorial));
        if (words.GetValue(s_serve) is { } address)
        {
            return Launcher.Serve(options => options with
            {
                Address = address, UpdateFolder = updates, GmCommands = gm, Lessons = lessons,
                TestPayments = words.GetValue(s_testPayments),
            });
        }
        return words.GetValue(s_server) is var (host, port)
            ? Launcher.Join(host, port, updates == null ? null : new(updates), gm)
            : Launcher.Play(gm, lessons);
    }

    static void Check(CommandResult words)
    {
        bool joins = words.GetResult(s_server) != null, serves = words.GetResult(s_serve) != null;
        if (joins && serves) words.AddError("--server joins another server and --serve runs one: choose one of them.");
        if (words.GetValue(s_updates) is not { } updates) return;
        if (!joins && !serves) words.AddError("--updates belongs to --server or --serve.");
        if (joins && !Uri.IsWellFormedUriString(updates, UriKind.Absolute))
            words.AddError($"\"{updates}\" is no address of updates: write one such as https://example.org/.");
    }

    static (string, ushort)? ReadServer(ArgumentResult words)
    {
        string text = words.Tokens[0].Value;
        if (text.LastIndexOf(':') is > 0 and var colon && ushort.TryParse(text[(colon + 1)..], out ushort port)
            && text[..colon].Trim('[', ']') is var host && !(IPAddress.TryParse(host, out var address) && Reachability.IsAny(address)))
            return (host, port);
        words.AddError($"\"{text}\" is no server: write the host and port that it tells at its start, such as 192.168.1.5:7001.");
        return null;
    }

    static IPAddress? ReadAddress(ArgumentResult words)
    {
        if (words.Tokens is not [var word]) return IPAddress.Loopback;
        if (IPAddress.TryParse(word.Value, out var address) && (Reachability.IsAny(address) || Reachability.Has(address))) return address;
        string own = string.Join(", ", Reachability.ForOthers);
        words.AddError($"\"{word.Value}\" is no address of this machine. It {(own == "" ? "is in no network" : $"has {own}")}.");
        return null;
    }
}
