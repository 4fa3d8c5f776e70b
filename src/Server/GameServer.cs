using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Hosting;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Login;

namespace Qingshi.Server;

/// <summary>The saved games were written by a version of this program that knows more than this one. They stay as they are.</summary>
public sealed class OtherVersionException(string message) : Exception(message);

/// <summary>
/// The local game server: a port for players and, with an update folder, files over HTTP. Several can run in
/// one process. Disposing it stops it cleanly; killing it loses no answered request.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>So many bytes are taken from a line while its last request is still being answered.</summary>
    const int ReadAhead = 32 << 10;

    /// <summary>In seconds. Not more is lost with the file beside the saved games, in which the last changes lie.</summary>
    const int GatheredEvery = 60;

    readonly ServerOptions _options;
    readonly SavedGames _saved;
    readonly AccountBook _accounts;
    readonly WebApplication _host;
    readonly CancellationTokenSource _stopping = new();
    ListenOptions? _game, _updates;
    Task _ticking = Task.CompletedTask;
    DateOnly _copiedOn;

    GameServer(ServerOptions options)
    {
        _options = options;
        _saved = new(options.DataFolder, Shape.Among(World.TypesFor(options)), options.LogError ?? options.Log);
        try
        {
            World = new World(options, _saved);
        }
        catch
        {
            _saved.Dispose();
            throw;
        }
        _accounts = new(World);
        _host = Build();
    }

    /// <summary>Starts listening and says where.</summary>
    /// <exception cref="OtherVersionException"/>
    public static async Task<GameServer> Start(ServerOptions options)
    {
        var server = new GameServer(options);
        try
        {
            await server._host.StartAsync();
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
        server._ticking = Task.Run(server.KeepTicking);
        options.Log($"game {server.Game}{(server.Updates is { } updates ? $", updates {updates}" : "")}");
        return server;
    }

    /// <summary>Where clients sign in and play.</summary>
    public IPEndPoint Game => _game!.IPEndPoint!;

    /// <summary>The address of the update files, if any are offered.</summary>
    public Uri? Updates => _updates == null ? null : new($"http://{_updates.IPEndPoint}/");

    internal World World { get; }

    /// <summary>Whether the server knows what to do with the request.</summary>
    public bool Answers(MsgId id) => World.Answers(id) || GameListener.Requests.Contains(id);

    /// <summary>Reads or changes the world between two requests, like one of them.</summary>
    public Task Look(Action<World> look) => World.Do(() => look(World));

    public Task<T> Look<T>(Func<World, T> look) => World.Do(() => look(World));

    /// <summary>Does now what the server does once a second by itself.</summary>
    public Task Tick() => World.Tick();

    public async ValueTask DisposeAsync()
    {
        await _stopping.CancelAsync();
        await _ticking;
        await _host.DisposeAsync();
        if (_copiedOn != default) await _saved.Copy(World.Do); // so damage that comes while nobody plays costs nothing
        _saved.Dispose();
        _stopping.Dispose();
    }

    WebApplication Build()
    {
        var builder = WebApplication.CreateEmptyBuilder(new() { ApplicationName = "Qingshi" });
        builder.Services
            .AddSingleton<IHostLifetime, OwnedLifetime>()
            .AddSingleton(new GameListener(_accounts, World))
            .Configure<SocketTransportOptions>(sockets => sockets.MaxReadBufferSize = ReadAhead)
            .Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(2));
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(_options.Address, _options.Port, listen => (_game = listen).UseConnectionHandler<GameListener>());
            if (!new[] { IPAddress.Loopback, IPAddress.Any, IPAddress.IPv6Any }.Contains(_options.Address)) // for the host himself
                kestrel.Listen(IPAddress.Loopback, _options.Port, listen => listen.UseConnectionHandler<GameListener>());
            if (_options.UpdateFolder != null) kestrel.Listen(_options.Address, _options.UpdatePort, listen => _updates = listen);
        });

        var host = builder.Build();
        if (_options.UpdateFolder is { } folder)
        {
            host.UseStaticFiles(new StaticFileOptions
            {
                FileProvider = new PhysicalFileProvider(Path.GetFullPath(folder)),
                ServeUnknownFileTypes = true,
            });
        }
        return host;
    }

    async Task KeepTicking()
    {
        using var timer = new PeriodicTimer(TimeSpan.FromSeconds(1), _options.Clock);
        await KeepCopies();
        try
        {
            for (int second = 1; await timer.WaitForNextTickAsync(_stopping.Token); second++)
            {
                try
                {
                    await KeepCopies();
                    if (second % GatheredEvery == 0) await World.Do(_saved.Database.Gather);
                    await World.Tick();
                }
                catch (Exception e) { World.Errors.Failure($"tick failed, {e}"); }
            }
        }
        catch (OperationCanceledException) { }
    }

    /// <summary>One for this start and one for each new day.</summary>
    async Task KeepCopies()
    {
        var today = DateOnly.FromDateTime(_options.Clock.GetLocalNow().DateTime);
        if (_copiedOn == today) return;
        _copiedOn = today;
        await _saved.Copy(World.Do);
    }

    /// <summary>The program around the server decides when to stop; the host listens to no signals.</summary>
    sealed class OwnedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancel) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancel) => Task.CompletedTask;
    }
}
