namespace JsonData;

/// <summary>A stage.</summary>
public sealed class CopyLevel
{
    public int ID;
    public string name = "";
    /// <summary>1: a large stage with stars, fights per day and item drops.</summary>
    public int type;
    public int level, power, times;
    /// <summary>Marker before and after the victory, and the badge of a large stage.</summary>
    public int[] pass = [];
    /// <summary>Battlefields; the fog is red, green, blue and density.</summary>
    public int[] scene = [];
    public float[] fog = [];
    public int[] position = [], monster = [];
    public string desc = "";
    /// <summary>Monsters of the preview, the leader last.</summary>
    public int[] monstertip = [];
    public int[] drop = [];
    public int combat;
    public int[] storyid = [];
    public int sound, paths, dialogue;
}

/// <summary>A chapter with its stages and its three chests.</summary>
public sealed class Battle
{
    /// <summary><see cref="Name"/> is the sprite of the chapter's name.</summary>
    public int ID, Name, times, type;
    public string title = "", years = "", story = "";
    /// <summary>Open days, 0 is Sunday.</summary>
    public int[] date = [];
    public int StageAwardNum;
    public int Stage1;
    public BattleAward[] Stage1Award = [];
    public int Stage2;
    public BattleAward[] Stage2Award = [];
    public int Stage3;
    public BattleAward[] Stage3Award = [];
    /// <summary>The sprite of its map, or of a weekday chapter's place.</summary>
    public int background;
    public int[] section = [], FirstName = [];
}

public sealed class BattleAward
{
    public int item, num;
}

/// <summary>Two levels of the march.</summary>
public sealed class Journey
{
    public int ID, type;
    public float fightpower;
    public DropInfo[] award = [];
    public int ground, box;
    public string name = "";

    /// <summary>The kind of country that its gate stands in.</summary>
    public string land = "";

    /// <summary>On the scroll of the road, from its middle and upwards.</summary>
    public float[] position = [];
}

public sealed class DropInfo
{
    public int drop, num;
}

public sealed class Tower
{
    public int id, condition_level, power, hero_model, hero_dialogue;
    public string hero_name = "", motto = "";
    public int[] monsters = [];
    public BattleAward[] first_reward = [], repeat_reward = [];
    public int[] scene = [];
    public float[] fog = [];
}

public sealed class Sevenstar
{
    public int ID;
    public float difficulty, cable;
}

/// <summary>The seven chests at a player level.</summary>
public sealed class SevenstarReward
{
    public int ID;
    public BattleAward[] reward1 = [], reward2 = [], reward3 = [], reward4 = [], reward5 = [], reward6 = [], reward7 = [];
}
