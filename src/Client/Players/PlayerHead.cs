namespace Qingshi.Client.Players;

/// <summary>A player's portrait in its frame. What the tables don't know stays empty.</summary>
public sealed class PlayerHead : PlayerHeadBase
{
    public Action? Clicked { set => Node.GetOrAdd<Button>().Clicked = value; }

    /// <summary>For one who is away.</summary>
    public bool IsGrey { set => face_img.Grey = frame_img.Grey = value; }

    public void Show(ChatData card) => Show(card.FaceId, card.FrameId);

    public void Show(int face, int frame)
    {
        Set(face_img, face);
        Set(frame_img, frame);
    }

    static void Set(Picture picture, int sprite)
    {
        picture.Sprite = ResourceMgr.Instance.FindSprite(sprite);
        picture.Node.Active = picture.Sprite != null;
    }
}
