using Qingshi.Tables;

namespace JsonData;

/// <summary>How a screen is shown; the key is its screen id.</summary>
public sealed class UIConfig
{
    /// <summary>Buttons of the navigation bar: 1 the player's head, 2 back, 4 home, added up.</summary>
    public int ID, Back;
    public int Resid;
    /// <summary>What stands in the top bar of a page.</summary>
    public string Title = "";
    public int[] Itemid = [];
    /// <summary>0 none, 1 dims what lies behind, 2 also closes the screen on a tap outside.</summary>
    public int Mask;
    public float MaskAlpha;
    /// <summary>One of <see cref="CanvasLayer"/>.</summary>
    public string Layer = "";
    /// <summary>Navigation bar: 0 in front with this screen's counters, 1 behind as it was, 2 hidden.</summary>
    public int Order;
    /// <summary><see cref="Destroy"/> 0 destroys the view on closing, anything else hides and keeps it.</summary>
    public int ShowMain, Destroy;

    /// <summary>It floats over a screen, and neither covers nor changes anything there.</summary>
    public bool IsAside() => Layer == CanvasLayer.Notices && Mask == 0;
}

/// <summary>From which player level a function and the screen behind it are open.</summary>
public sealed class OpenFunc
{
    public int ID, openlevel, ui;
    public string name = "", desc = "";
    public int icon, forward;
}

/// <summary>A building of the main city with its menu; the four arrays hold one entry per button.</summary>
public sealed class Ction
{
    public int ID, name_id, intro_id;
    public int[] function_a_id = [], function_b_id = [];
    public int type, Back;
    public string[] Name = [];
    public int[] faceid = [];
    public int Sound;
}

/// <summary>An action button of the bag.</summary>
public sealed class ClickToJump
{
    public int ID, pressID, PanelID, parameter;
    public string label = "";
}

/// <summary>A constant by id: number tables fill <see cref="value"/>, text tables <see cref="desc"/>.</summary>
public sealed class GlobalValue
{
    public int ID;
    public string desc = "";
    public float value;
}

public sealed class Desc
{
    public int ID;
    public string desc = "";
}

/// <summary>Text and buttons of a message box.</summary>
public sealed class Tip
{
    public int ID;
    public string Content = "", Left = "", Right = "";
    public bool Rich;
}

/// <summary>A tooltip with the size of its panel.</summary>
public sealed class Tips
{
    public int ID;
    public float sizex, sizey, border;
    public string content = "";
}

public sealed class Rule
{
    public int ID;
    public RuleContent[] rule = [];
}

/// <summary>A block of a rules page: <see cref="type"/> 0 the sprite <see cref="res"/>, else the global text.</summary>
public sealed class RuleContent
{
    public int res, type;
    public float h;
}

/// <summary>A resource, sprite or sound: asset path and bundle.</summary>
public sealed class Res
{
    public int ID;
    public string ResourcePath = "", ResourceName = "";
    /// <summary>Height of a figure, above which its marks float.</summary>
    public float Param;
}

public sealed class ClientCfg
{
    public string ip = "";
    public int port;
    /// <summary>Not 0: only the test server is listed.</summary>
    public int test;
    /// <summary>Typed as a gift code, it switches the developers' mode on and off. Empty: nothing does.</summary>
    public string DeveloperAccessCode = "";
}

public sealed class ServerDistrict
{
    public int ID;
    public string name = "";
    public int[] region = [];
}

public sealed class ServerRegionReward
{
    public int ID;
    public string name = "";
    public int port, state;
}

/// <summary>Parts of a random role name.</summary>
public sealed class Name
{
    public int ID;
    public string Surname = "", Man = "", Woman = "";
}

/// <summary>A chat emoticon and the code that stands for it in a line.</summary>
public sealed class Expression
{
    public int ID;
    public string Placeholder = "";
    public int ExpressionID;
}

/// <summary>A button of the developer console.</summary>
public sealed class GameManager
{
    public int ID;
    public string desc = "", command = "";
}

/// <summary>A frame around the player's portrait.</summary>
public sealed class RoleCase
{
    public int ID, image_id;
    public string name = "";

    /// <summary>The kind of deed that earns it, if any, and how a player is told so.</summary>
    public string deed = "", source = "";

    /// <summary>The level, tier or rank that the deed must reach.</summary>
    public int goal;
}

/// <summary>A look that the player can choose.</summary>
public sealed class Lead
{
    public int ID, head, portrait;
}

/// <summary>A dialogue; its lines are spoken in turn.</summary>
public sealed class Dialog
{
    public int ID;
    public DialogData[] dialogue = [];
}

/// <summary>Portrait 0 and name "0" stand for the player; position 1 is the left side.</summary>
public sealed class DialogData
{
    public int head;
    public string name = "";
    public int position;
    public string content = "";
}

/// <summary>An event inside a fight: a <see cref="StoryTriggerType"/> and the <see cref="StoryAction"/> it sets off.</summary>
public sealed class Story
{
    public int ID, condition;
    public float param1, param2;
    public int action, actparam;
}
