using Google.Protobuf;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests;

/// <summary>At every screen the player types, scrolls and turns what there is. It stays so while others live on.</summary>
public sealed class HandsTests
{
    const uint Friend = 77;
    const int FullOfLines = 30;

    /// <summary>What reaches a player unasked, wherever he is; the last two come again on each new line.</summary>
    static readonly (MsgId Id, IMessage Body, int SubId)[] s_news =
    [
        (MsgId.SCMD_ROLE_CHAT, Line("在嗎"), (int)ChatType.Chat),
        (MsgId.SCMD_ROLE_CHAT, new chatText { Content = "天下大吉" }, (int)ChatType.Notice),
        (MsgId.SCMD_MAIL_SYNC, new mail_list { Items = { new mail_data { MailId = int.MaxValue, Type = 4, Time = int.MaxValue } } }, 0),
        (MsgId.SCMD_SYNC_FRIEND, new friendsList { FriendsList = { new friends { UserId = Friend, Nickname = "關雲長" } } }, 0),
        (MsgId.SCMD_ROLE_ITEMS, new ItemCollect { Items = { new Item { ItemID = ChatRules.Trumpet, ItemNum = 9 } } }, 0),
    ];

    readonly List<string> _faults = [];

    [Theory]
    [MemberData(nameof(SampleTests.All), MemberType = typeof(SampleTests))]
    public void News_takes_nothing_out_of_the_players_hands(string sample)
    {
        using var game = new GameWorld();
        Sample.Open(sample);
        for (int i = 0; i < FullOfLines; i++) GameWorld.Receive(MsgId.SCMD_ROLE_CHAT, Line($"第{i}句"), (int)ChatType.World);
        game.Driver.Wait(1);
        foreach (var part in Shown().Where(part => StateOf(part) != null).ToArray())
            if (part.Exists() && Reaches(part.Node)) Use(game.Driver, part);
        var held = Held();
        foreach (var (id, body, subId) in s_news)
        {
            GameWorld.Receive(id, body, subId);
            Display.Frame(0);
            var now = Held();
            foreach (var (node, state) in held)
                if (node.Gone || state != null && now.GetValueOrDefault(node) != state)
                    _faults.Add($"{id} changes {node.Name} from {state} to {(node.Gone ? "another" : now.GetValueOrDefault(node))}");
            held = now;
        }
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    static chatItem Line(string words) => new() { UserId = Friend, Nickname = "關雲長", Texts = { new chatText { Content = words } } };

    /// <summary>Whatever he does must show at once, also when the screen is drawn anew for it.</summary>
    void Use(ScreenDriver driver, Component part)
    {
        string? before = StateOf(part);
        switch (part)
        {
            case InputField { Usable: true }:
                driver.Click(part.Node);
                driver.Press(Key.A, KeyModifiers.Control);
                driver.Type("7");
                break;
            case ScrollView { Upright: true, Visible: < .9f } list:
                driver.Wheel(part.Node, list.Share.Y > .5f ? -1 : 1);
                driver.Wait(.5);
                break;
            case FigureStand { Figure: not null } or TurnTable { Model: not null }: driver.Drag(part.Node, new(70, 0)); break;
            default: return;
        }
        if (StateOf(part) == before) _faults.Add($"{part.Node.Path} stays at {before}");
    }

    static bool Reaches(Node target)
    {
        var pixel = ScreenDriver.MiddleOf(target);
        Input.Post(new PointerMoved(pixel.X, pixel.Y));
        Input.Handle();
        return Input.Mouse.Over?.IsWithin(target) == true;
    }

    static IEnumerable<Component> Shown() =>
        NodeTree.Lasting.GetAll<Component>().Where(part => part.Running && part.Node.Layer != Layers.HideUI);

    /// <summary>Every widget and figure; with a state those that he has changed by hand.</summary>
    static Dictionary<Node, string?> Held() => Shown().GroupBy(part => part.Node)
        .ToDictionary(parts => parts.Key, parts => parts.Select(StateOf).FirstOrDefault(state => state != null));

    static string? StateOf(Component part) => part switch
    {
        InputField field => $"\"{field.Text}\"",
        ScrollView { Content: { } list } => $"{list.Box.Position:0}",
        FigureStand { Figure: { } figure } => $"{figure.Node.Turn:0}",
        TurnTable { Model: { } model } => $"{model.Turn:0}",
        _ => null,
    };
}
