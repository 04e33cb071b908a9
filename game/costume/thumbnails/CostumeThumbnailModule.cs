using System.Collections;

namespace Varnok;

/// <summary>Gives small pictures of costumes. What it has not drawn yet waits in a queue, so that a screen full of cells costs one a frame.</summary>
public class CostumeThumbnailModule : Module
{
    public const string ATLAS_RESOURCE_PATH = "Town/Atlas/WardrobeThumbnail";
    public const string SAVE_DIR_PATH = "Assets/Varnok/Textures/Town/WardrobeThumbnail/", SAVE_EXTENSION = ".png";
    public static readonly PointI THUMBNAIL_SIZE = new(160, 200);

    /// <summary>Pixels for each unit of the size: as sharp as the drawings around it.</summary>
    const float DENSITY = 1.5f;

    [Managed] readonly Dictionary<BodyType, CostumeThumbnailRenderer> thumbnailRenderers = [];
    [Managed] Chore renderProcessChore = null!;

    readonly Queue<ThumbnailRequest> requestQueue = [];
    readonly Dictionary<string, Sprite> spriteCache = [];
    SpriteAtlas? atlas;
    RenderTexture rt = null!;

    /// <summary>The picture lives as long as the town does.</summary>
    public class ThumbnailRequest : SuccessRequestBase
    {
        public CostumeItem Item;

        /// <summary>For those who work on the game.</summary>
        public bool SaveToFile;

        /// <summary>Draws it anew; whoever still shows the old picture loses it.</summary>
        public bool Rerendering;

        /// <summary>The picture is the asker's from then on, who destroys its texture.</summary>
        public bool WithoutCaching;
        public Sprite? Sprite;
    }

    /// <summary>For those who work on the game: deletes the saved pictures.</summary>
    public class DeleteAllTextures : MessageBase;

    static string SaveFolder => EnginePath.ProjectToFullPath(SAVE_DIR_PATH);

    public static string GetFileNameFromShareKey(string shareKey) => shareKey.Replace(CostumeItem.SEPARATOR, "_");

    /// <summary>Shows a costume on an image, which stays hidden until the picture is there.</summary>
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
        while (requestQueue.TryDequeue(out var request))
        {
            try
            {
                request.Sprite = Serve(request);
            }
            catch (Exception e)
            {
                // One broken costume must not keep all the others waiting.
                EngineConsole.Exception(e);
            }
            var isDrawn = request.Sprite != null;
            request.ReplyResult(isDrawn);
            if (isDrawn) yield return WaitFor.Update();
        }
    }

    Sprite? Serve(ThumbnailRequest request)
    {
        if (FindRenderer(request.Item.CharacterId ?? "") is not { } renderer) return null;
        var name = NameOf(request.Item);
        if (request.Rerendering && spriteCache.Remove(name, out var old)) EngineObject.Destroy(old.Texture);
        if (!spriteCache.TryGetValue(name, out var sprite))
        {
            if (!renderer.Render(rt, request.Item)) return null;
            spriteCache.Add(name, sprite = RenderTextureHelper.ToSprite(rt, DENSITY));
            if (request.SaveToFile) SaveTextureToFile(name, (Texture2D)sprite.Texture);
            LogSystem.Info("로컬 캐시에 썸네일 추가, fileName = " + name);
        }
        if (request.WithoutCaching) spriteCache.Remove(name);
        return sprite;
    }

    CostumeThumbnailRenderer? FindRenderer(string characterId)
    {
        if (GameDB.CharacterTable.Find(characterId) is not { } character) EngineConsole.Error("존재하지 않는 캐릭터 " + characterId);
        else if (RigDB.GetOrDefault(character.Rig) is not { } rig) EngineConsole.Error($"There is no rig {character.Rig} for a thumbnail");
        else return thumbnailRenderers.GetValueOrDefault(rig.Info.BodyType);
        return null;
    }
}
