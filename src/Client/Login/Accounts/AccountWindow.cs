using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>Where a player says who he is. It belongs to the accounts, not to the game's own screens.</summary>
public sealed class AccountWindow : AccountWindowBase
{
    const int ShortestPassword = 6;

    Node _scene = null!;
    bool _registers;

    /// <summary>Gets the name, the password, and whether the account is to be a new one.</summary>
    public Action<string, string, bool>? SignedIn { get; set; }

    public Action? Guest { get; set; }

    public void Show(string name, string message, bool registers, bool canClose)
    {
        name_input.Propose(name);
        close_btn.Node.Active = canClose;
        close_btn.Clicked = () => Node.Destroy();
        guest_btn.Clicked = () => Guest?.Invoke();
        login_btn.Clicked = Enter;
        register_btn.Clicked = () =>
        {
            Register(!_registers);
            name_input.Select();
        };
        name_input.Submitted = _ => password_input.Select();
        password_input.Submitted = _ =>
        {
            if (_registers) repeat_input.Select();
            else Enter();
        };
        repeat_input.Submitted = _ => Enter();
        name_input.Changed = password_input.Changed = repeat_input.Changed = _ => message_txt.Text = "";
        Register(registers);
        message_txt.Text = message;
    }

    /// <summary>The answer is under way.</summary>
    public void Wait()
    {
        message_txt.Text = "正在登入…";
        guest_btn.Usable = login_btn.Usable = register_btn.Usable = false;
    }

    protected override void Created() => _scene = NodeTree.Scene;

    /// <summary>It goes with the scene over which it opened.</summary>
    protected override void Frame()
    {
        if (NodeTree.Scene != _scene) Node.Destroy();
    }

    void Register(bool on)
    {
        _registers = on;
        repeat_input.Node.Active = on;
        message_txt.Text = "";
        title_txt.Text = on ? "註冊帳號" : "登入帳號";
        login_txt.Text = on ? "註冊" : "登入";
        register_txt.Text = on ? "返回登入" : "註冊帳號";
        guest_txt.Text = on ? "新帳號從新的主公開始，遊客的主公仍由這裡入局。"
            : Client.GetSiongleton().LoginServer.Host == AccountSdk.OwnServer ? "不用帳號，進度留在這部電腦上。"
            : "不用帳號，進度留在朋友的伺服器上。";
    }

    void Enter()
    {
        if (!login_btn.Usable) return; // by a key
        string name = name_input.Text.Trim(), password = password_input.Text;
        // Under the dots nobody sees what an input method makes of his letters, and the next day it may make something else.
        string fault = name.Length == 0 || password.Length == 0 ? JsonMgr.GetSingleton().Text(ErrorConst.登入失敗未輸入)
            : _registers && !password.All(char.IsAscii) ? "密碼請用英文、數字和符號。"
            : _registers && password.Length < ShortestPassword ? $"密碼至少要{ShortestPassword}個字元。"
            : _registers && password != repeat_input.Text ? "兩次輸入的密碼不一樣。" : "";
        message_txt.Text = fault;
        if (fault == "") SignedIn?.Invoke(name, password, _registers);
    }
}
