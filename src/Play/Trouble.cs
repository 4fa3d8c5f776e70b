using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;
using Qingshi.Engine;
using Qingshi.Engine.Graphics;
using Qingshi.Server;
using Qingshi.Sheets;

namespace Qingshi.Play;

/// <summary>What keeps the game from running, in the player's words.</summary>
static class Trouble
{
    /// <summary>Numbers of the systems' and the database's errors.</summary>
    const int DiskFull = 28, QuotaReached = 122, ReadOnlyDisk = 30, WindowsDiskFull = 112, WindowsHandleFull = 39,
        DatabaseHeld = 5, DatabaseLocked = 6, DatabaseReadOnly = 8, DatabaseFault = 10, DatabaseFull = 13, DatabaseUnopened = 14;

    /// <summary>A server alone has nobody before it who would close a window.</summary>
    public static bool HasPlayer { get; set; } = true;

    /// <summary>Tells the player in a window, and whoever reads the terminal or the log.</summary>
    public static void Tell(Exception failure)
    {
        Log.Error(failure.Message);
        Show(failure);
    }

    /// <summary>As <see cref="Tell"/>, when nobody has caught the failure. The log names it before the window points there.</summary>
    public static void Crash(Exception failure)
    {
        Log.Failure("the program ends", failure);
        Show(failure);
    }

    static void Show(Exception failure)
    {
        string text = Explain(failure) ?? $"遊戲出了意外的差錯，只好停下來。\n\n{failure.GetType().Name}: {failure.Message}";
        if (HasPlayer) SystemBox.Show(Launcher.Title, Log.Output is LogFile log ? $"{text}\n\n詳情在記錄檔：\n{log.Place}" : text);
        else Log.Error(text);
    }

    /// <summary>Why the game can't run, if that is up to the machine; null for a fault of the program.</summary>
    public static string? Explain(Exception failure) => failure switch
    {
        FolderTakenException when HasPlayer => "遊戲已經開著了，請回到它的視窗。\n想換到別的伺服器，請先關掉遊戲，再開一次。",
        FolderTakenException => "開著的遊戲或另一個伺服器正在用這份存檔。請先關掉它，再啟動伺服器。",
        IOException { InnerException: AddressInUseException } =>
            $"埠號 {ServerOptions.UsualPort} 已經有程式在用，多半是另一個開著的伺服器。\n請先關掉它，再啟動伺服器。",
        NoGraphicsException => "遊戲畫面需要 OpenGL 3.3，這部電腦目前沒有。\n請更新顯示卡的驅動程式，再開一次遊戲。",
        IOException when (failure.HResult & 0xFFFF) is DiskFull or QuotaReached or WindowsDiskFull or WindowsHandleFull => NoRoom,
        SqliteException { SqliteErrorCode: DatabaseFull or DatabaseFault } => NoRoom,
        SqliteException { SqliteErrorCode: DatabaseHeld or DatabaseLocked } =>
            $"另一個程式正開著遊戲的存檔，遊戲開不起來。\n請關掉那個程式，再開一次遊戲。存檔在這個資料夾裡：\n{Folder}",
        UnauthorizedAccessException or IOException { HResult: ReadOnlyDisk }
            or SqliteException { SqliteErrorCode: DatabaseReadOnly or DatabaseUnopened } =>
            $"遊戲不能在它的資料夾裡存檔：\n{Folder}\n\n請讓這個資料夾可以寫入，或用環境變數 QINGSHI_DATA 指定另一個。",
        OtherVersionException => "存檔是另一個版本的遊戲寫的，這個版本讀不了。存檔沒有動過，請換回較新的版本。",
        FileNotFoundException =>
            $"遊戲的檔案不齊全，開不起來。\n請把整個遊戲資料夾重新放好，不要只拿出其中幾個檔案。\n\n{failure.Message}",
        ContentException or InvalidOperationException or IOException or InvalidDataException => $"遊戲開不起來。\n\n{failure.Message}",
        _ => null,
    };

    static string NoRoom => $"磁碟滿了，遊戲開不起來。\n請在這個資料夾所在的磁碟清出一些空間，再開一次遊戲：\n{Folder}";

    static string Folder
    {
        get
        {
            try { return AppFolders.Data; }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { return failure.Message; }
        }
    }
}
