using System.Collections;

namespace Varnok;

/// <summary>Keeps the pictures of the player and the friends. Each is only fetched again when the "hash" in its address changes.</summary>
public partial class SnsImageDownloader : Module
{
    public const string BaseFolder = "SNS_IMAGE";
    const string JPG = "jpg", HASH = "hash";
    const int TIMEOUT_SECONDS = 10;

    // Both have the person's id as key. Pictures from the folder are only loaded when the next list of people arrives.
    readonly Dictionary<string, ImageInfo> imageInfos = [];
    readonly Dictionary<string, Sprite> images = [];

    /// <summary>The pictures to download. The first one is on its way.</summary>
    readonly List<ImageInfo> downloadQueue = [];

    /// <summary>Pictures that were replaced, but may still be on the screen.</summary>
    readonly List<Sprite> retired = [];

    [Managed] Chore? downloadChore;
    EngineWebRequest? request;

    /// <summary>Everybody whose picture is wanted; the pictures of all others are deleted.</summary>
    public class DownloadCall : MessageBase
    {
        public List<LuskModule.FacebookUserInfo> List = [];
    }

    public class ImageDownloaded : MessageBase
    {
        public required ImageInfo Info;
        public required Texture2D Texture;
    }

    public static string BasePath => EnginePath.PlatformCombine(Application.PersistentFolder, BaseFolder);

    /// <summary>The picture for people who have none.</summary>
    public static Sprite Anonymous => Resources.Load<Sprite>("UI/Icons/facebook_anonymous")!;

    public Texture2D? Find(SnsType snsType, string? snsId) => FindSprite(snsType, snsId)?.Texture as Texture2D;

    /// <summary>Returns a person's picture, or null. The sprite belongs to the downloader.</summary>
    public Sprite? FindSprite(SnsType snsType, string? snsId) =>
        snsId != null && imageInfos.GetValueOrDefault(snsId)?.SnsType == snsType ? images.GetValueOrDefault(snsId) : null;

    /// <summary>Returns what to show for a person: the picture, or the anonymous one.</summary>
    public Sprite GetPortrait(LuskModule.FacebookUserInfo? user) => FindSprite(SnsType.Facebook, user?.SubId) ?? Anonymous;

    /// <summary>Returns the parameters in a web address. If one appears several times, its last value counts.</summary>
    public static Dictionary<string, string> GetParamsFromUrl(string url)
    {
        Dictionary<string, string> values = [];
        if (url.Split('?') is not [_, var query, ..]) return values;
        foreach (var pair in query.Split('&').Select(piece => piece.Split('='))) values[pair[0]] = pair.ElementAtOrDefault(1) ?? "";
        return values;
    }

    public static string GetImageFullPath(ImageInfo info) => $"{BasePath}/{info.GetImageName()}";

    public override void OnRegistered() => CheckDownloadedImages();

    public override void OnUnregistering()
    {
        request?.Dispose();
        foreach (var sprite in images.Values.Concat(retired)) EngineObject.Destroy(sprite.Texture);
        images.Clear();
        retired.Clear();
        imageInfos.Clear();
        downloadQueue.Clear();
    }

    /// <summary>Runs work on files. An error of the disk is only logged, because pictures can be fetched again.</summary>
    static void TryFiles(string failure, Action work)
    {
        try
        {
            work();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            LogSystem.Error($"{failure}: {problem.Message}");
        }
    }

    static void DeleteImageFile(ImageInfo info) => TryFiles("A picture cannot be deleted", () => File.Delete(GetImageFullPath(info)));

    static Texture2D? LoadTextureFromFile(string path)
    {
        Texture2D? texture = null;
        if (File.Exists(path)) TryFiles("A picture cannot be read", () => texture = Texture2D.FromBytes(File.ReadAllBytes(path)));
        return texture;
    }

    void CheckDownloadedImages()
    {
        FileInfo[] files = [];
        TryFiles("CREATE IMAGE DIRECTORY FAILED", () => files = Directory.CreateDirectory(BasePath).GetFiles());
        foreach (var file in files)
            if (ImageInfo.FromImageName(file.Name) is { } info && !imageInfos.TryAdd(info.SnsId, info))
                DeleteImageFile(info);
    }

    void UpdateFacebookPictures(List<LuskModule.FacebookUserInfo> users)
    {
        var ids = users.Select(user => user.SubId).ToHashSet();
        foreach (var gone in imageInfos.Values.Where(info => !ids.Contains(info.SnsId)).ToList()) DeleteImage(gone);
        downloadQueue.RemoveAll(info => !ids.Contains(info.SnsId));
        foreach (var user in users)
        {
            var hash = GetParamsFromUrl(user.PictureUrl).GetValueOrDefault(HASH);
            if (imageInfos.TryGetValue(user.SubId, out var stored))
            {
                if ((hash == null || hash == stored.Hash) && Load(stored)) continue;
                DeleteImage(stored);
            }
            if (user.PictureUrl.Length > 0) Download(new(SnsType.Facebook, user.SubId, hash ?? "", JPG, user.PictureUrl));
        }
    }

    /// <summary>Loads a picture from its file. Returns false when the file is gone or contains no picture.</summary>
    bool Load(ImageInfo info)
    {
        if (!images.ContainsKey(info.SnsId) && LoadTextureFromFile(GetImageFullPath(info)) is { } texture) Keep(info, texture);
        return images.ContainsKey(info.SnsId);
    }

    void Keep(ImageInfo info, Texture2D texture)
    {
        texture.HideFlags = HideFlags.KeepLoaded;
        var sprite = Sprite.Create(texture, new Rect(0, 0, texture.Width, texture.Height), pivot: Vector2.Zero);
        sprite.HideFlags = HideFlags.KeepLoaded;
        imageInfos[info.SnsId] = info;
        images[info.SnsId] = sprite;
    }

    void DeleteImage(ImageInfo info)
    {
        DeleteImageFile(info);
        if (images.Remove(info.SnsId, out var sprite)) retired.Add(sprite);
        imageInfos.Remove(info.SnsId);
    }

    /// <summary>Adds a picture to the queue, where each person has only the newest version.</summary>
    void Download(ImageInfo info)
    {
        if (downloadQueue.Contains(info)) return;
        downloadQueue.RemoveAll(waiting => waiting.SnsId == info.SnsId);
        downloadQueue.Add(info);
        if (downloadChore is not { IsExecuting: true }) downloadChore = Chore.Execute(DownloadChore());
    }

    IEnumerator DownloadChore()
    {
        while (downloadQueue is [var info, ..])
        {
            request = EngineWebRequest.Get(info.Url);
            request.TimeoutSeconds = TIMEOUT_SECONDS;
            request.Send();
            while (!request.IsDone) yield return WaitFor.Update();
            if (downloadQueue.Remove(info)) ApplyImage(info, request);
            request.Dispose();
            request = null;
            yield return WaitFor.Update();
        }
    }

    /// <summary>Keeps a downloaded picture. One that has failed is fetched again with the next list of people.</summary>
    void ApplyImage(ImageInfo info, EngineWebRequest answer)
    {
        var isAnswered = !answer.IsNetworkError && !answer.IsHttpError;
        if (!isAnswered || Texture2D.FromBytes(answer.Bytes) is not { } texture)
        {
            LogSystem.Warning($"The picture {info.GetImageName()} has not come: {(isAnswered ? "it is no picture" : answer.Error)}");
            return;
        }
        TryFiles("A picture cannot be kept", () => SafeFile.Write(GetImageFullPath(info), answer.Bytes));
        Keep(info, texture);
        new ImageDownloaded { Info = info, Texture = texture }.Dispatch();
    }

    [Handler] void Handler(DownloadCall call) => UpdateFacebookPictures(call.List);
}
