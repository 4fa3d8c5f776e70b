using System.Text.Encodings.Web;
using System.Text.Json;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>The whole file. Names and order of the fields are its keys.</summary>
public sealed class ChatDataList
{
    public List<SavedChat> FriendchatDatas = [], RecentlychatDatas = [];
    public List<SavedChat> ArmyChatSystemDic = [], StateChatSystemDic = [], WorldChatSystemDic = [];

    /// <summary>Null for a channel that isn't kept.</summary>
    public List<SavedChat>? Channel(ChatType type) => type switch
    {
        ChatType.Army => ArmyChatSystemDic,
        ChatType.State => StateChatSystemDic,
        ChatType.World => WorldChatSystemDic,
        _ => null,
    };

    public bool IsWhole() => new[] { FriendchatDatas, RecentlychatDatas, ArmyChatSystemDic, StateChatSystemDic, WorldChatSystemDic }
        .SelectMany(part => part).All(saved => saved?.Texts.TrueForAll(line => line != null) == true);
}

/// <summary>A conversation, or one message of a channel.</summary>
public sealed class SavedChat
{
    public uint UserId;
    public int FaceId, FrameId, Level;
    public string Nickname = "", Corpname = "";
    public int Camp;
    public List<ChatText> Texts = [];

    public static SavedChat Of(ChatData card) => new()
    {
        UserId = card.UserId, FaceId = card.FaceId, FrameId = card.FrameId, Level = card.Level,
        Nickname = card.Nickname, Corpname = card.Corpname, Camp = card.Camp, Texts = [.. card.Texts],
    };

    public ChatData ToCard() => new()
    {
        UserId = UserId, FaceId = FaceId, FrameId = FrameId, Level = Level, Nickname = Nickname, Corpname = Corpname, Camp = Camp,
        Texts = [.. Texts],
    };
}

/// <summary>One player's chat on one server.</summary>
sealed class HistoryFile(string server, uint roleId)
{
    /// <summary>What some system or other refuses in a file's name.</summary>
    const string Forbidden = "/\\:*?\"<>|";

    static readonly JsonSerializerOptions s_form = new()
    {
        IncludeFields = true, RespectNullableAnnotations = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public string Name { get; } =
        $"{string.Concat(server.Select(sign => char.IsControl(sign) || Forbidden.Contains(sign) ? '_' : sign))}{roleId}.json";

    /// <summary>Older versions named it after the server, and all servers have one name: the first that is played on gets it.</summary>
    public void TakeOver(HistoryFile older)
    {
        if (File.Exists(PathUtil.InData(older.Name)) && !File.Exists(PathUtil.InData(Name)))
            Try(() => File.Move(PathUtil.InData(older.Name), PathUtil.InData(Name)));
    }

    /// <summary>Null when there is none. A file that can't be read is set aside, so that nothing overwrites it.</summary>
    public ChatDataList? LoadFromFile()
    {
        string path = PathUtil.InData(Name);
        try
        {
            if (!File.Exists(path) || File.ReadAllText(path) is not { Length: > 0 } text) return null;
            return JsonSerializer.Deserialize<ChatDataList>(text, s_form) is { } saved && saved.IsWhole()
                ? saved : throw new JsonException("an entry is missing");
        }
        catch (Exception failure) when (failure is JsonException || IsOfDisk(failure))
        {
            Log.Warning($"the chat history {Name} is set aside: {failure.Message}");
            Try(() => File.Move(path, path + ".damaged", overwrite: true));
            return null;
        }
    }

    public bool Write(ChatDataList history) => Try(() => SafeFile.Write(PathUtil.InData(Name), JsonSerializer.Serialize(history, s_form)));

    bool Try(Action work)
    {
        try { work(); }
        catch (Exception failure) when (IsOfDisk(failure))
        {
            Log.Warning($"the chat history {Name} can't be written: {failure.Message}");
            return false;
        }
        return true;
    }

    static bool IsOfDisk(Exception failure) => failure is IOException or UnauthorizedAccessException;
}
