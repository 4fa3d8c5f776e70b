namespace Qingshi.Client.Battle;

/// <summary>
/// Where the camera stands when the player has drawn the fight near: no nearer than the outermost fighters allow, and aside
/// with them. It seldom moves, for whenever it does the field has to be drawn anew.
/// </summary>
sealed class Framing(float farthest, float nearest)
{
    /// <summary>Half the width that is seen at distance 1, and how much nearer than the field's middle its first row stands.</summary>
    const float HalfWidth = .443f, FirstRow = 3.6f;

    /// <summary>Room beside the outermost, and how much wider than needed the held part may be.</summary>
    const float Margin = .4f, Slack = 3;

    /// <summary>How near the player may always come: a drag that moves nothing would seem broken.</summary>
    const float Least = .3f;

    const float NearingSpeed = 1.5f, SideSpeed = 4;

    float _left, _right, _allowed = Least;

    /// <summary>Along the strip, from the middle of the round.</summary>
    public float Aside { get; private set; }

    /// <summary>From 0, where the whole field is seen, to 1.</summary>
    public float Nearness { get; private set; }

    /// <summary>A round begins: the two sides stand at the ends of the field.</summary>
    public void Reset() => (_left, _right, _allowed, Aside, Nearness) = (0, 0, Least, 0, 0);

    /// <summary>Takes a step towards the place for these outermost fighters.</summary>
    /// <param name="wanted">How near the player would like to be.</param>
    public void Hold(float left, float right, float wanted, float delta)
    {
        if (left < _left || right > _right || _right - _left > right - left + Slack) (_left, _right) = (left - Margin, right + Margin);
        float needed = (_right - _left) / 2 / HalfWidth + FirstRow;
        _allowed = Ways.Towards(_allowed, Math.Clamp((farthest - needed) / (farthest - nearest), Least, 1), NearingSpeed * delta);
        Nearness = Math.Min(wanted, _allowed);

        float seen = (float.Lerp(farthest, nearest, Nearness) - FirstRow) * HalfWidth, least = _right - seen, most = _left + seen;
        float aside = wanted == 0 ? 0 : least > most ? (least + most) / 2 : Math.Clamp(0, least, most);
        Aside = Ways.Towards(Aside, aside, SideSpeed * delta);
    }
}
