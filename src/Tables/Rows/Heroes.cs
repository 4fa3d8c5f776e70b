namespace Qingshi.Tables;

/// <summary>The attributes, numbered as every table and message numbers them.</summary>
public enum Attr
{
    LeadPower = 1, Power, Strategy, MaxHp, Atk, Matk, Def, MDef, DefBreak, MdefBreak, DefRate, MdefRate,
    VigourRec, VigourSuck, DodgeRate, BlockRate, FirmRate, HitRate, RoutRate, CritRate, CritInc, HpRec, HealRate,
    HpSuck, SowRate, FaintRate, SpoofRate, DeSowRate, DeFaintRate, DeSpoofRate, Asp, HarmRate, BetrayRate,
    DeBetrayRate, AspRate
}

public enum HeroType { Warrior = 20001, Tank, Shooter, Assist, Adviser }

/// <summary>An attribute bonus: a flat amount and a proportional part.</summary>
public sealed class Pro
{
    public int attr;
    public float num, a, b, per;
}

/// <summary>Growth by star, and the pieces and souls that the next star costs.</summary>
public sealed class HeroStar
{
    public int ID, matid;
    public int[] matnum = [];
    public int sellnum;
    public float[] starhp = [], staratk = [], stardef = [], starmatk = [], starmdef = [];
    public int[] soulnum = [];
}

/// <summary>An officer's rank: medals to reach it, its colour and frames, the posts it may hold.</summary>
public sealed class HeroRare
{
    public int ID;
    public string Name = "", Color = "";
    public int NeedNum, CardBorder, NewCardBorder, CardTrans, Officer, HeadBorder, FightHeadBorder, Stamp;
    public int[] UnLock = [];
}

/// <summary>What a level needs to be left, and what it gives.</summary>
public sealed class Exp
{
    public int ID, NeedRole, NeedHero, exppool, GivePower, MoneyBase;
}

/// <summary>An officer's post.</summary>
public sealed class Officer
{
    public int ID, Quantity;
    public Pro[] attrerty = [];
    public string Post = "";
    public int Unlock;
}

/// <summary>What a hero gains by rank, per attribute.</summary>
public sealed class OfficerPro
{
    public int ID, maxhp, atk, matk;
    public float defbreak, mdefbreak, defrate, mdefrate;
    public int vigourrec;
    public float dodgerate, blockrate, firmrate, hitrate, routrate, critrate, critinc, hprec, healrate, hpsuck, asprate;
}

/// <summary>An encouragement on the march.</summary>
public sealed class ExtraPro
{
    public int ID;
    public Pro[] attrerty = [];
    public int spendbase;
}

/// <summary>The share of an attribute that a lieutenant passes on; the key is an <see cref="Attr"/>.</summary>
public sealed class Deputyinit
{
    public int id;
    public float proportion;
}
