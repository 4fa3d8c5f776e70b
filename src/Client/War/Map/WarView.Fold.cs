using System.Numerics;

namespace Qingshi.Client.War;

/// <summary>The bar of buttons, which folds away into its corner.</summary>
partial class WarView
{
    const float FoldSeconds = .2f;

    readonly List<Routine> _folding = [];
    (Node Button, Vector2 Place)[]? _unfolded;

    public void Fold(bool folded)
    {
        Button[] buttons = [war_rank_btn, war_award_btn, war_shop_btn, war_stub_btn, war_task_btn];
        _unfolded ??= [.. buttons.Select(button => (button.Node, button.Node.Box.Position))];
        (navigate_btn.Node.Active, navigate_inverse_btn.Node.Active) = (!folded, folded);
        navigate_obj.GetOrAdd<Fade>().TakesHits = !folded;

        _folding.ForEach(tween => tween.Stop());
        _folding.Clear();
        float size = folded ? 0 : 1;
        foreach (var (button, place) in _unfolded)
        {
            _folding.Add(_tweenPositon(button, folded ? _unfolded[^1].Place : place, FoldSeconds));
            _folding.Add(_tweenScale(button, new(size), FoldSeconds));
        }
        _folding.Add(_tweenScale(navigate_img, new(size, 1, 1), FoldSeconds));
    }

    Routine _tweenPositon(Node node, Vector2 target, float duration)
    {
        var from = node.Box.Position;
        return this.Tweened(duration, share => node.Box.Position = Vector2.Lerp(from, target, share), Evenly);
    }

    Routine _tweenScale(Node node, Vector3 target, float duration)
    {
        var from = node.Scale;
        return this.Tweened(duration, share => node.Scale = Vector3.Lerp(from, target, share), Evenly);
    }

    static float Evenly(float share) => share;
}
