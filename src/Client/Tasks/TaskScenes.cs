namespace Qingshi.Client.Tasks;

static class TaskScenes
{
    [Scene("dialogue")]
    public static void Dialogue()
    {
        (Role.Instance.RoleName, Role.Instance.Imageid) = ("餘墨", 10304);
        UIScenes.Backdrop();
        UIFace.GetSingleton().Open(UIID.Dialog, 1006);
    }
}
