using System.Collections;
using System.Numerics;
using Qingshi.Art.Backdrops;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.UI;

partial class CanvasView
{
    const float MB = 1048576;

    /// <summary>The login's lettering, in white to take any colour. No bundle is there yet, so another thread writes it.</summary>
    static readonly Lazy<Task<Sprite>> Title = new(() =>
        Task.Run(() => new Sprite(Calligraphy.Write("青史餘墨", 232, SKColors.White, tracking: 18))));

    public bool IsLoading => Loading.Active;

    public void OpenUncompress() => OpenLoadingPanel(() => SetUncompress(0));

    public void SetUncompress(float progress) => SetPreload($"正在解壓資源{(int)(progress * 100)}%，不消耗流量", progress);

    public void OpenPreload() => OpenLoadingPanel(() => SetLoading(0));

    public void SetLoading(float progress) => SetPreload($"資源加載中{(int)(progress * 100)}%", progress);

    /// <summary>For a change of scene: with another backdrop and a tip each time.</summary>
    public void OpenLoading()
    {
        OpenLoadingPanel(() => SetLoading(0), otherBackdrop: true);
        runner_img.Sprite = ResourceMgr.Instance.FindSprite(RunnerPicture);
        loading_tip.Text = JsonMgr.GetSingleton().GetRandomLoadTip();
    }

    public void OpenDownloading() => OpenLoadingPanel(() => SetDownloading(0, 0, 0));

    public void SetDownloading(long done, long total, float bytesPerSecond) =>
        SetPreload($"下載中：{done / MB:F2}mb/{total / MB:F2}mb，當前速度：{bytesPerSecond / MB:F2}mb/s", total == 0 ? 0 : done / (float)total);

    public void OpenCheckVer() => OpenLoadingPanel(() => loading_txt.Text = "正在對比版本資訊，請稍後…");

    public void SetApkDownloading(long done, float progress, float bytesPerSecond) =>
        SetPreload($"正在更新安裝包：已下載{done / MB:F2}mb，當前速度：{bytesPerSecond / MB:F2}mb/s", progress);

    public void SetPreload(string text, float progress)
    {
        loading_txt.Text = text;
        progress = Math.Clamp(progress, 0, 1);
        loading_cur.Share = progress;
        loadinganim.Position = Vector3.Lerp(loadingleft.Position, loadingright.Position, progress);
    }

    /// <summary>Asks whether a new program of so many megabytes is to be fetched.</summary>
    public void OpenUpdate(bool open, string size) =>
        (update_obj.Active, update_txt.Text) = (open, $"當前不是wifi環境，更新需要消耗<color=#FF8000>{size}M</color>流量，是否更新?");

    void OnUpdateClick()
    {
        ProcessCtrl.Instance.GoCoroutine(nameof(HotUpdate.DownloadApk), HotUpdate.Instance.DownloadApk());
        OpenUpdate(false, "");
    }

    public void CloseLoading() => Loading.Active = false;

    void ShowBackdrop(bool another)
    {
        bool isDusk = another && Random.Shared.Next(2) == 1;
        Loading.Get<Surface>()!.Style = Styles.Get(isDusk ? "backdrop dusk" : "backdrop morning");
        logo_img.Colour = isDusk ? Palette.Cream : Palette.Ink;
    }

    IEnumerator ShowTitle()
    {
        while (!Title.Value.IsCompleted) yield return null;
        (logo_img.Sprite, logo_img.Node.Active) = (Title.Value.Result, true);
        logo_img.TakeOwnSize();
    }

    void OpenLoadingPanel(Action first, bool otherBackdrop = false)
    {
        if (!IsLoading) ShowBackdrop(otherBackdrop); // the steps of a start follow each other too fast for a change
        loading_tip.Text = "";
        first();
        Loading.Active = true;
    }
}
