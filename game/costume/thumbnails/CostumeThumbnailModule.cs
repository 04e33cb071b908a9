using System.Collections;

namespace Varnok;

/// <summary>Provides small pictures of costumes. Missing ones are drawn one per frame, so that a screen full of them stays fast.</summary>
public class CostumeThumbnailModule : Module
{
    public const string ATLAS_RESOURCE_PATH = "Town/Atlas/WardrobeThumbnail";
    public const string SAVE_DIR_PATH = "Assets/Varnok/Textures/Town/WardrobeThumbnail/", SAVE_EXTENSION = ".png";
    public static readonly PointI THUMBNAIL_SIZE = new(160, 200);

    /// <summary>The number of pixels for each unit of the size, so that the picture is as sharp as those around it.</summary>
    const float DENSITY = 1.5f;

    [Managed] readonly Dictionary<BodyType, CostumeThumbnailRenderer> thumbnailRenderers = [];
    [Managed] Chore renderProcessChore = null!;

    readonly Queue<ThumbnailRequest> requestQueue = [];
    readonly Dictionary<string, Sprite> spriteCache = [];
    SpriteAtlas? atlas;
    RenderTexture rt = null!;

    /// <summary>Asks for the picture of a costume, which exists until the player leaves the town.</summary>
    public class ThumbnailRequest : SuccessRequestBase
    {
        public CostumeItem Item;

        /// <summary>Also saves the picture to a file, for developers.</summary>
        public bool SaveToFile;

        /// <summary>Draws the picture again. Images that still show the old one lose it.</summary>
        public bool Rerendering;

        /// <summary>Gives the picture to the sender, who must destroy its texture.</summary>
        public bool WithoutCaching;
        public Sprite? Sprite;
    }

    /// <summary>Deletes all saved pictures, for developers.</summary>
    public class DeleteAllTextures : MessageBase;

    static string SaveFolder => EnginePath.ProjectToFullPath(SAVE_DIR_PATH);

    public static string GetFileNameFromShareKey(string shareKey) => shareKey.Replace(CostumeItem.SEPARATOR, "_");

    /// <summary>Shows a costume on an image, which stays hidden until the picture is ready.</summary>
    public static IEnumerator ShowOn(Image image, CostumeItem costume)
    {
        image.SetActive(false);
        var request = new ThumbnailRequest { Item = costume };
        yield return WaitFor.Reply(request);
        if (!request.Success || !image) yield break;
        image.Sprite = request.Sprite;
        image.SetActive(true);
    }

    public override void OnRegistered()
    {
        CostumeThumbnailRenderer[] renderers =
        [
            new MaleCostumeThumbnailRenderer(), new FemaleCostumeThumbnailRenderer(),
            new Dog01CostumeThumbnailRenderer(), new Cat01CostumeThumbnailRenderer(), new Dog02CostumeThumbnailRenderer(),
        ];
        foreach (var renderer in renderers)
            if (renderer.Setup())
                thumbnailRenderers.Add(renderer.BodyType, renderer);
        renderProcessChore = Chore.Create(RenderProcessChore);
        if (Resources.Exists(ATLAS_RESOURCE_PATH, typeof(SpriteAtlas))) atlas = Resources.Load<SpriteAtlas>(ATLAS_RESOURCE_PATH);
        rt = RenderTexture.Temporary((int)(THUMBNAIL_SIZE.X * DENSITY), (int)(THUMBNAIL_SIZE.Y * DENSITY));
    }

    public override void OnUnregistering()
    {
        while (requestQueue.TryDequeue(out var request)) request.ReplyResult(success: false);
        ClearSpriteCache();
        RenderTexture.Release(rt);
    }

    public void ClearSpriteCache()
    {
        foreach (var sprite in spriteCache.Values) EngineObject.Destroy(sprite.Texture);
        spriteCache.Clear();
    }

    static string NameOf(CostumeItem item) => GetFileNameFromShareKey(item.GetShareKey());

    static void SaveTextureToFile(string fileName, Texture2D texture)
    {
        if (!ApplicationEx.IsEditingMode) return;
        Directory.CreateDirectory(SaveFolder);
        File.WriteAllBytes(Path.Combine(SaveFolder, fileName + SAVE_EXTENSION), texture.EncodePng());
    }

    [RequestHandler]
    void Handler(ThumbnailRequest request)
    {
        request.Sprite = null;
        if (request.Item.ItemType == CostumeItemType.Unknown)
        {
            request.ReplyResult(success: false);
            return;
        }
        var name = NameOf(request.Item);
        if (!request.Rerendering) request.Sprite = atlas?.GetSprite(name) ?? spriteCache.GetValueOrDefault(name);
        if (request.Sprite != null)
        {
            request.ReplyResult(success: true);
            return;
        }
        requestQueue.Enqueue(request);
        renderProcessChore.Execute();
    }

    [Handler]
    void Handler(DeleteAllTextures msg)
    {
        if (!ApplicationEx.IsEditingMode) return;
        if (Directory.Exists(SaveFolder))
            foreach (var file in Directory.GetFiles(SaveFolder, "*" + SAVE_EXTENSION, SearchOption.AllDirectories))
                File.Delete(file);
        ClearSpriteCache();
    }

    IEnumerator RenderProcessChore()
    {
        // A request stays in the queue while its pictures are read, so that it is answered even if the player leaves the town.
        while (requestQueue.TryPeek(out var request))
        {
            var name = NameOf(request.Item);
            if (request.Rerendering && spriteCache.Remove(name, out var old)) EngineObject.Destroy(old.Texture);
            if (!spriteCache.ContainsKey(name) && FindRenderer(request.Item.CharacterId ?? "") is { } renderer && Try(() => renderer.Dress(request.Item)))
            {
                if (renderer.ReadPictures() is { } reading) yield return WaitFor.Async(reading);
                Try(() => Draw(renderer, name, request.SaveToFile));
            }
            requestQueue.Dequeue();
            request.Sprite = spriteCache.GetValueOrDefault(name);
            if (request.WithoutCaching) spriteCache.Remove(name);
            var isDrawn = request.Sprite != null;
            request.ReplyResult(isDrawn);
            if (isDrawn) yield return WaitFor.Update();
        }
    }

    /// <summary>Tries a step of the work: after an error in one costume, the others must still get their pictures.</summary>
    static bool Try(Func<bool> step)
    {
        try
        {
            return step();
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            return false;
        }
    }

    bool Draw(CostumeThumbnailRenderer renderer, string name, bool saveToFile)
    {
        renderer.Draw(rt);
        var sprite = RenderTextureHelper.ToSprite(rt, DENSITY);
        spriteCache.Add(name, sprite);
        if (saveToFile) SaveTextureToFile(name, (Texture2D)sprite.Texture);
        LogSystem.Info("로컬 캐시에 썸네일 추가, fileName = " + name);
        return true;
    }

    CostumeThumbnailRenderer? FindRenderer(string characterId)
    {
        if (GameDB.CharacterTable.Find(characterId) is not { } character) EngineConsole.Error("존재하지 않는 캐릭터 " + characterId);
        else if (RigDB.GetOrDefault(character.Rig) is not { } rig) EngineConsole.Error($"There is no rig {character.Rig} for a thumbnail");
        else return thumbnailRenderers.GetValueOrDefault(rig.Info.BodyType);
        return null;
    }
}
