using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>The trees, the luck, and the results, which come in one after another.</summary>
public sealed class DivinationView : DivinationViewBase
{
    public const int Room = 20;
    const int FoundSound = 100624, Rules = 1028;
    const float Apart = .1f, PopTime = .22f;

    readonly Queue<(TotemData Totem, int NextTree)> _coming = [];
    DivinationItemView[] _cells = [];
    int _shown;
    float _pause;

    /// <summary>The tree that gives the next result.</summary>
    int frontIndex;

    /// <summary>Broken tiles since the last pick-up.</summary>
    public int sellNum { get; set; }

    public DivinationTree[] mt => field ??= [first, second, third, fourth, fifth];

    /// <summary>Those that are shown or still to come.</summary>
    public int Results => _shown + _coming.Count;

    public override void OnCreate()
    {
        _cells = [.. Enumerable.Range(0, Room).Select(_ => item.Copy())];
        foreach (var cell in _cells) cell.Node.Active = true;
        foreach (var (index, tree) in mt.Index()) tree.SetView(index);
        long gold = (long)JsonMgr.GetSingleton().Number(DivinationRules.GoldPrice);
        ivination10_btn.Offer(null, price.Show(ItemID.Gold, gold) with { IsAsked = true });
        tip_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
    }

    public void Clear()
    {
        _coming.Clear();
        _shown = 0;
        foreach (var cell in _cells) cell.Clear();
        SetProgress(Role.Instance.DiviProgress);
    }

    /// <param name="data">What was won.</param>
    /// <param name="progress">The tree that lights up after it.</param>
    public void OnBuyTotem(TotemData data, int progress)
    {
        if (data.ItemID == DivinationRules.BrokenTile) sellNum++;
        if (data.ul != 0 && Results < Room) _coming.Enqueue((data, progress));
    }

    // The backdrop covers the window whatever its shape, and the trees move with it.
    protected override void Frame()
    {
        trees_obj.Scale = new(Math.Max(Node.Box.Width / AppMgr.DesignWidth, Node.Box.Height / AppMgr.DesignHeight));
        sale_btn.Hindrance = Results > 0 ? null : "還沒有占卜出什麼。";
        _pause -= Clock.RealDelta;
        if (_pause > 0 || !_coming.TryDequeue(out var result)) return;
        _pause = Apart;
        OneKeyinstantiate(_cells[_shown++], result.Totem);
        SetProgress(result.NextTree);
    }

    void SetProgress(int progress)
    {
        frontIndex = Math.Clamp(progress, 0, mt.Length - 1);
        foreach (var (index, tree) in mt.Index()) tree.Light(index == frontIndex);
        float luck = Role.Instance.DiviLucky / JsonMgr.GetSingleton().Number(DivinationRules.FullLuck);
        (lucky_img.Share, lucky_txt.Text) = (luck, $"{luck:P}");
    }

    void OneKeyinstantiate(DivinationItemView cell, TotemData totem)
    {
        cell.SetView(totem, isMonster: true);
        cell.Button.Clicked = () => Inspect(totem);
        cell.Tweened(PopTime, share => cell.Node.Scale = new(share), Ease.Overshoot);
        particle.Node.WorldPosition = cell.Node.WorldPosition;
        particle.Play();
        SoundMgr.Instance.PlaySound(FoundSound);
        mt[frontIndex].ShowGet(totem.ItemData);
    }

    void Inspect(TotemData totem)
    {
        if (JsonMgr.GetSingleton().GetTotemByID(totem.ItemID) == null) return;
        if (TotemMgr.Instance.GetTotemByID(totem.ul) == null)
        {
            CanvasView.Instance.AddNotice(ErrorConst.當前物品不存在);
            Clear();
            return;
        }
        foreach (var cell in _cells) cell.IsSelected = cell.ul == totem.ul;
        DivinationTip.Open(totem, SHOWBUTTON.Ecompose);
    }
}

/// <summary>One of the five trees. Only the lit one can be asked, and shows its price.</summary>
public sealed class DivinationTree : DivinationTreeBase
{
    string _name = "";

    public void SetView(int index)
    {
        var row = JsonMgr.GetSingleton().GetTotemTreeByID(index + 1)!;
        _name = row.name;
        get_btn.Offer(null, price.Show(ItemID.Cash, row.spend));
    }

    public void Light(bool lit)
    {
        get_btn.Hindrance = lit ? null : "福緣還沒有走到這棵樹下。";
        light_obj.Active = spend_obj.Active = lit;
        name_txt.Text = (lit ? "問" : "") + _name;
    }

    public void ShowGet(JsonData.ItemConfig found)
    {
        gettip.words_txt.Colour = Palette.NameOnLacquer(ItemData.RarityOf(found));
        gettip.Show($"得到{found.name}");
    }
}
