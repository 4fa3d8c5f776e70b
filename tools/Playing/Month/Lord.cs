using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>The scripted player as every area of play sees him: what he knows, his line to the server and his time.</summary>
sealed partial class Lord(Realm realm, JsonMgr tables, Diary diary, int seed) : IDisposable
{
    const string Name = "青史客", Password = "secret";
    const int Look = 10301;

    /// <summary>While he waits, the server works as often as this.</summary>
    static readonly TimeSpan s_pace = TimeSpan.FromSeconds(30);

    readonly TestClient _line = realm.Connect();
    readonly Dictionary<string, int> _doneOn = [];
    GameFunction? _place;
    int _lingered;

    public JsonMgr Tables => tables;
    public Diary Diary => diary;
    public Knowledge Knows { get; private set; } = null!;
    public Msg.RoleMsg Role => Knows.Role;
    public int Level => Role.Level;
    public long Copper => Knows.Count(ItemID.Cash);
    public long Gold => Knows.Count(ItemID.Gold);
    public DateTimeOffset Now => realm.Now;
    public long Time => Now.ToUnixTimeSeconds();

    public void Arrive(int kingdom)
    {
        _line.Register(Name, Password);
        SignIn();
        Ask(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Nickname = Name, HeadID = Look });
        Ask(MsgId.CCMD_CHANGE_CAMP, subId: kingdom);
        SignOut();
    }

    public void SignIn()
    {
        Knows = new(() => Time);
        _line.SignIn(Name, Password);
        Listen();
    }

    public void SignOut() => Ask(MsgId.CCMD_LOGOFF);

    public bool HasOpen(GameFunction function) => tables.HasOpen(function, Level);

    /// <summary>True the first time on each day.</summary>
    public bool FirstToday(string matter)
    {
        bool isFirst = _doneOn.GetValueOrDefault(matter) != diary.Day;
        _doneOn[matter] = diary.Day;
        return isFirst;
    }

    /// <summary>Does something there; false if the function is closed, or if a refusal ended it, which goes into the diary.</summary>
    public bool Visit(GameFunction function, Action errand)
    {
        if (!HasOpen(function)) return false;
        var before = _place;
        _place = function;
        try
        {
            errand();
            return true;
        }
        catch (RefusedException refusal)
        {
            diary.Fault(refusal.Message);
            return false;
        }
        finally
        {
            _place = before;
        }
    }

    /// <summary>A request that only looks or prepares.</summary>
    public Answer Ask(MsgId request, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        _line.Send(request, body, subId, param1, param2);
        var answer = Listen();
        return answer.Refusal is { } why ? throw new RefusedException($"{request} {subId} was refused: {why}") : answer;
    }

    /// <summary>A request that counts as a use of the function that he visits.</summary>
    public Answer Do(MsgId request, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        long[] before = Array.ConvertAll(Diary.Accounted, Knows.Count);
        var answer = Ask(request, body, subId, param1, param2);
        diary.Used(_place!.Value, Diary.Accounted.Zip(before, (item, had) => Knows.Count(item) - had));
        return answer;
    }

    /// <summary>Lets time pass, and hears what has happened in it.</summary>
    public Answer Wait(double seconds)
    {
        for (var left = TimeSpan.FromSeconds(Math.Ceiling(seconds)); left > TimeSpan.Zero; left -= s_pace)
            realm.Pass(left < s_pace ? left : s_pace);
        return Listen();
    }

    /// <summary>A few seconds of clicking. They pass when enough of them have gathered.</summary>
    public void Linger(int seconds)
    {
        if ((_lingered += seconds) < s_pace.TotalSeconds) return;
        Wait(_lingered);
        _lingered = 0;
    }

    /// <summary>Also says in the diary that he lacks what he hasn't got.</summary>
    public bool Has(int item, long count)
    {
        if (Knows.Count(item) < count) diary.Lacks(item);
        return Knows.Count(item) >= count;
    }

    public void Dispose() => _line.Dispose();

    // The server answers in order, so it has said everything when the keep-alive comes back.
    Answer Listen()
    {
        _line.Send(MsgId.CCMD_KEEP_ALIVE);
        var (heard, lacked) = (new List<Frame>(), diary.Lacked.ToDictionary(item => item, Knows.Count));
        bool knewHisGoods = Role.Level > 0;
        while (Next() is { Head.cmd_id: not MsgId.CCMD_KEEP_ALIVE } frame)
        {
            heard.Add(frame);
            Knows.Hear(frame);
        }
        foreach (var (item, had) in lacked)
            if (knewHisGoods && Knows.Count(item) > had) diary.Found(item);
        return new(heard);
    }

    Frame Next() => _line.Next("the end of an answer").Result ?? throw new PlayException("The server closed the line.");
}
