using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>A foe on the war map, known by his kind and his <see cref="Pos"/>.</summary>
public sealed class Robber(invade_item item)
{
    public int NPCID => item.Id;
    public int X => item.X;
    public int Y => item.Y;
    public RobberKind Type => WarRules.KindOf(item.Type);
    public int Pos => (int)item.Pos;

    /// <summary>The player who is fighting him, or 0.</summary>
    public uint Uid => item.Uid;
    public bool Finish => item.Finish;

    /// <summary>What is left of each of an invader's units.</summary>
    public IReadOnlyList<int> HPs => item.Hps;

    public invade_item Message(IEnumerable<int> hps, uint uid = 0) =>
        new() { Id = NPCID, X = X, Y = Y, Type = item.Type, Pos = item.Pos, Uid = uid, Hps = { hps } };
}

/// <summary>The robbers, chests and invaders of the war map, and the one whom the player has chosen.</summary>
public sealed class RobberMgr : Singleton<RobberMgr>
{
    const int NoLineUp = 2064;

    readonly SortedDictionary<(RobberKind Type, int Pos), Robber> _robbers = [];
    bool isSend;

    /// <summary>Of the chosen foe; -1 when the fight against him is over.</summary>
    public int PosID { get; set; }
    public RobberKind _Type { get; private set; }

    public IReadOnlyCollection<Robber> RobberDic => _robbers.Values;

    public Robber? GetRobberData() => _robbers.GetValueOrDefault((_Type, PosID));

    /// <summary>Whom the player fights, or has fought last. He may have left the map since then.</summary>
    public Robber? Opponent { get; private set; }

    /// <summary>Foes that the list doesn't name stay.</summary>
    public void RobberInit(invade_list list)
    {
        Robber[] robbers = [.. list.Items.Select(item => new Robber(item))];
        foreach (var robber in robbers.Where(robber => Enum.IsDefined(robber.Type))) _robbers[(robber.Type, robber.Pos)] = robber;
        if (!isSend && robbers.Length > 0) SetRunning(robbers[0].Type, isSend = true);
        SetRobberData();
        if (_robbers.Count == 0) Array.ForEach(Enum.GetValues<RobberKind>(), kind => SetRunning(kind, false));
        Changed();
    }

    public void SetRobberInit(invade_item item)
    {
        var robber = new Robber(item);
        if (_robbers.ContainsKey((robber.Type, robber.Pos))) _robbers[(robber.Type, robber.Pos)] = robber;
        Changed();
    }

    public void ActivityEnd(RobberKind type)
    {
        foreach (var key in _robbers.Keys.Where(key => key.Type == type).ToArray()) _robbers.Remove(key);
        Changed();
    }

    public void Clear()
    {
        (PosID, _Type, isSend) = (0, 0, false);
        _robbers.Clear();
        Changed();
    }

    public static void SetRunning(RobberKind type, bool runs)
    {
        if (type == RobberKind.Robber) Role.Instance.isBeginPacify = runs;
        else if (type == RobberKind.Invader) Role.Instance.isInvade = runs;
        else if (type == RobberKind.Tennyo) Role.Instance.Apsara = runs;
    }

    /// <summary>Asks the server for a fight against this foe.</summary>
    public void Send(RobberKind type, int pos)
    {
        if (!HasLineUp()) return;
        (_Type, PosID) = (type, pos);
        if (GetRobberData() is { } robber) RobberModule.Challenge(robber);
    }

    /// <summary>The server has granted the fight. A player beyond all of the foe's grades wins without one.</summary>
    public void Combat()
    {
        var tables = JsonMgr.GetSingleton();
        if (GetRobberData() is not { } robber || tables.GetGradeNPCyId(robber.NPCID) is not { } row) return;
        Opponent = robber;
        if (tables.GetGradeDataByLevel(row.grade, Role.Instance.Level) is not { } grade)
        {
            RobberModule.WinUnfought(robber);
            return;
        }
        var waves = UnitStart.Waves(tables, grade.monsters);
        if (robber.Type == RobberKind.Invader)
            foreach (var (unit, hp) in waves.SelectMany(wave => wave.Zip(robber.HPs))) unit.CurHP = hp;
        var plan = new FightPlan(EFightType.Invasion, LineUps.Own(StubType.War), waves, new(grade.scene, grade.fog))
        {
            Title = row.name, StageId = robber.NPCID, Recovers = robber.Type != RobberKind.Invader,
        };
        if (!HasLineUp() || !Fights.Instance.Start(plan)) RobberModule.Abandon();
    }

    /// <summary>Forgets the first beaten foe of the kind that the player has last fought.</summary>
    void SetRobberData()
    {
        if (RobberDic.FirstOrDefault(robber => robber.Type == _Type && robber.Finish) is { } beaten) _robbers.Remove((_Type, beaten.Pos));
    }

    static bool HasLineUp()
    {
        if (Role.Instance.LineUp(StubType.War).Count > 0) return true;
        CanvasView.Instance.AddNotice(NoLineUp);
        return false;
    }

    static void Changed() => ZEventSystem.Dispatch(EventConst.ONINITROBBER);
}
