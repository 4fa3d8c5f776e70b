using System.Net;
using Qingshi.Tables;

namespace Qingshi.Server;

public sealed record ServerOptions
{
    public const int UsualPort = 7001;

    /// <summary>Where the accounts and players are kept.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The game's rules, the same as the clients have.</summary>
    public required JsonMgr Tables { get; init; }

    /// <summary>The files offered to clients that update themselves; none are offered without it.</summary>
    public string? UpdateFolder { get; init; }

    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>Port 0 takes any free one.</summary>
    public int Port { get; init; } = UsualPort;
    public int UpdatePort { get; init; } = 7003;

    public string ServerName { get; init; } = "桃園結義";

    /// <summary>What players read when they have signed in.</summary>
    public string Notice { get; init; } = "";

    /// <summary>
    /// By which names and passwords somebody plays on this machine without an account, on the server of this number. He finds his role also
    /// when the game has lost his old name.
    /// </summary>
    public Func<uint, IEnumerable<(string Name, string Password)>> Guests { get; init; } = _ => [];

    /// <summary>Anybody may open a new account.</summary>
    public bool OpenRegistration { get; init; } = true;

    /// <summary>So many accounts can be opened from one address at once, and then one every ten minutes.</summary>
    public int NewAccountsAtOnce { get; init; } = 20;

    /// <summary>A line that has not signed in by then is closed.</summary>
    public TimeSpan SignInTime { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>Players may set their own level, items and the server's clock.</summary>
    public bool GmCommands { get; init; }

    /// <summary>Players on this machine get what they recharge for, without any money.</summary>
    public bool TestPayments { get; init; }

    /// <summary>Off: every player counts as having finished the tutorial.</summary>
    public bool Lessons { get; init; } = true;

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public Action<string> Log { get; init; } = Console.WriteLine;

    /// <summary>Takes what should never happen, like exceptions and unknown requests. Unset, they go to <see cref="Log"/>.</summary>
    public Action<string>? LogError { get; init; }

    /// <summary>Makes all chance repeatable, and decides who the rivals of a new server are.</summary>
    public int? Seed { get; init; }

    /// <summary>Features and kept state besides the game's own.</summary>
    public IReadOnlyList<Type> ExtraTypes { get; init; } = [];
}
