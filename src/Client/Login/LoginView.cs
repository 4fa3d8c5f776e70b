using System.Numerics;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Client.Login;

public sealed class LoginView : LoginViewBase
{
    /// <summary>The logo's light rests after its last picture.</summary>
    const int LastPicture = 13;
    const float Rest = 4;

    /// <summary>In the backdrop, from its middle.</summary>
    static readonly Vector2 s_rock = new(815, -262);

    UISprite _effect = null!;
    Node? _background;
    float _rested;

    public override void OnCreate()
    {
        _effect = effect_img.Node.Get<UISprite>()!;
        if (logo_img.Sprite is { } logo) _effect.Sprites = LogoLight.Pictures(logo, LastPicture + 1);
        var line = Client.GetSiongleton();
        if (line.SelfPort != 0) port_input.SetSilently($"{line.SelfPort}");
        port_input.Changed = text =>
        {
            if (int.TryParse(text, out int port)) line.SelfPort = port;
        };
        int version = line.ClientVer;
        version_txt.Text = $"版本 {version / 1_000_000}.{version / 1000 % 1000}.{version % 1000}";
    }

    /// <summary>Somebody stands on the rock and looks out over the river.</summary>
    public void CreateLoginBg()
    {
        var board = RawImage_rect.Get<UIBillboard>()!;
        board.Fov = 40;
        if (_background.Exists()) _background.DestroyNow();
        _background = LoginStage.Lookout();
        board.Stand(_background, new(0, -3.9f, 15), "UI");
        StandOnRock();
    }

    /// <summary>The backdrop covers the window whatever its shape: the one who stands on its rock moves with it.</summary>
    void StandOnRock()
    {
        float scale = Math.Max(Display.Units.X / AppMgr.DesignWidth, Display.Units.Y / AppMgr.DesignHeight);
        RawImage_rect.Scale = new(scale);
        RawImage_rect.Box.Position = s_rock * scale;
    }

    public void CloseLoginBg()
    {
        if (_background.Exists()) _background.Active = false;
    }

    /// <summary>Shows a server and makes it the one that the next sign-in leads to.</summary>
    public void Precinct(Msg.ServerItem server, bool showBox)
    {
        Client.GetSiongleton().SetServer(server);
        if (showBox) District();
        (ID_txt.Text, Name_txt.Text) = (server.Gname, server.Name);
        Fluency_txt.Text = ServerLamp.TextOf((ServerState)server.State);
    }

    public void District() => (register_obj.Active, SelectArea_obj.Active) = (false, true);

    /// <summary>The announcement can be read again.</summary>
    public void OfferNotice(string text)
    {
        notice_btn.Node.Active = true;
        notice_btn.Clicked = () => VersionNoticeCtrl.Open(text);
    }

    protected override void Frame()
    {
        StandOnRock();
        if (_effect.curFrame != LastPicture) return;
        _effect.Node.Active = false;
        if ((_rested += Clock.Delta) < Rest) return;
        _rested = 0;
        _effect.Play();
    }
}

/// <summary>A light that runs over the logo, as a row of pictures.</summary>
static class LogoLight
{
    const float Width = .16f;

    public static List<Sprite> Pictures(Sprite logo, int count)
    {
        var (width, height) = (logo.Part.Width / 3, logo.Part.Height / 3); // light needs no sharp edges
        using var shape = Painting.Of(width, height, canvas =>
            canvas.DrawImage(logo.Image, logo.Part, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear)));
        return [.. Enumerable.Range(0, count)
            .Select(picture => new Sprite(Picture(shape, (picture + .5f) / count)) { Name = "logo light" })];
    }

    static SKImage Picture(SKImage shape, float place) => Painting.Of(shape.Width, shape.Height, canvas =>
    {
        float middle = (place * (1 + 2 * Width) - Width) * shape.Width, reach = Width * shape.Width;
        var streak = new SKRect(middle - reach, 0, middle + reach, shape.Height);
        canvas.Fill(streak, Tint.Across(streak, Palette.GoldLight.At(0), Palette.GoldLight.At(.85f), Palette.GoldLight.At(0)));
        using var within = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.DrawImage(shape, 0, 0, SKSamplingOptions.Default, within);
    });
}
