using Qingshi.Tables;

namespace Qingshi.Client.Players;

// Who the player is: name, looks, level, standing.
partial class Role
{
    int _level;

    public uint RoleId { get; set; }

    /// <summary>The name of a preference that holds for this player alone.</summary>
    public string EntryOf(string preference) => $"{preference} {Client.GetSiongleton().ServerNumber} {RoleId}";

    /// <summary>The name was changed or learnt; never empty.</summary>
    public event Action<string>? Renamed;

    /// <summary>From the level before to the new one; 0 before means that it was just learnt.</summary>
    public event Action<int, int>? LevelChanged;

    public string RoleName
    {
        get;
        set
        {
            if (!Set(ref field, value)) return;
            RoleChatData.Nickname = value;
            if (value.Length > 0) Renamed?.Invoke(value);
            Tell(EventConst.UPDATEDATA);
        }
    } = "";

    /// <summary>The portrait, which is a picture's number too.</summary>
    public int HeadId
    {
        get;
        set
        {
            if (!Set(ref field, value)) return;
            RoleChatData.FaceId = value;
            Tell(EventConst.UPDATEDATA);
            Tell(EventConst.SHOWOWNRANKINGS);
        }
    }

    /// <summary>The frame around the portrait, a picture's number too.</summary>
    public int HeadCaseId
    {
        get => field == 0 ? PlayerRules.PlainFrame : field;
        set
        {
            if (!Set(ref field, value)) return;
            RoleChatData.FrameId = value;
            Tell(EventConst.UPDATEDATA);
            Tell(EventConst.SHOWOWNRANKINGS);
        }
    }

    /// <summary>All frames, with whether the player owns them.</summary>
    public List<Msg.faceFrame> CaseIdArray { get => field ??= []; set; } = null!;

    /// <summary>The figure that stands for the player.</summary>
    public int Imageid { get; set; }

    /// <summary>The portrait chosen with the role; it can always be worn.</summary>
    public int FirstHeadID { get; set; }

    public int Sex { get; set; }

    /// <summary>The kingdom; 0 while none is chosen.</summary>
    public int Camp
    {
        get;
        set
        {
            if (!Set(ref field, value)) return;
            RoleChatData.Camp = value;
            Tell(EventConst.UPDATEDATA);
        }
    }

    /// <summary>The legion's id, 0 for none.</summary>
    public long Corps { get; set; }
    public string CoprsName = "";

    /// <summary>The level as the server gave it, 0 before that.</summary>
    public int RealLevel;

    /// <summary>At least 1.</summary>
    public int Level
    {
        get => Math.Max(1, _level);
        set
        {
            int before = _level;
            if (before == value) return;
            RealLevel = value;
            if (before != 0 && before < value) Tell(EventConst.OPENDAILY);
            _level = value;
            Tell(EventConst.UPDATEDATA);
            RoleChatData.Level = value;
            Tell(EventConst.UPDATAINFO);
            OnActivityUpdate(ActivityType.DengJiJiangLi);
            LevelChanged?.Invoke(before, value);
        }
    }

    /// <summary>The experience that leads to the next level; 0 at the highest, where it still gathers but leads nowhere.</summary>
    public int NeedRole =>
        Level >= JsonMgr.GetSingleton().Number(HeroRules.LevelLimit) ? 0 : JsonMgr.GetSingleton().GetExpByID(Level)?.NeedRole ?? 0;

    /// <summary>How much of the way to the next level is done, from 0 to 1.</summary>
    public float LevelShare => NeedRole > 0 ? (float)Exp / NeedRole : 1;

    /// <summary>-1 until the server has said it.</summary>
    public int Vip
    {
        get;
        set
        {
            int before = field;
            if (!Set(ref field, value)) return;
            if (before != -1) PlaySound(VipSound);
            Tell(EventConst.UPDATEDATA);
            OnActivityUpdate(ActivityType.JinZhuTeQuanLiBao);
            OnActivityUpdate(ActivityType.ChaoZhiGouMai);
            Tell(EventConst.INITSHOPBTN);
        }
    } = -1;

    /// <summary>What to say once all that may be bought today is: only below the highest VIP level would there be more.</summary>
    public string WhyNoMorePurchases => JsonMgr.GetSingleton().Text(IsHighestVip ? ErrorConst.今日次數已用完 : ErrorConst.購買次數已用完);

    /// <summary>No recharge brings more rights.</summary>
    public bool IsHighestVip => Vip >= JsonMgr.GetSingleton().GetVipArray().Length - 1;

    public int TotalFightPower
    {
        get;
        set
        {
            int before = field;
            if (before == value) return;
            if (before != 0 && value != 0) Tell(EventConst.ONHEROFIGHTPOWERCHANGE, before, value);
            field = value;
        }
    }

    /// <summary>The player's card, as others see it in the chat.</summary>
    public ChatData RoleChatData { get => field ??= new(); set; } = null!;
}
