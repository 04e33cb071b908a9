namespace Varnok;

/// <summary>
/// Shows the picture of the town's region three times: behind the board, around the board so that no piece is seen outside it, and over
/// everything when a result is shown. The shapes follow the camera of the board.
/// </summary>
public class Frame : ResettableEntity
{
    const string BACKGROUND_IMAGE_FOLDER_PATH = "Stage/BackgroundFar/", DEFAULT_BACKGROUND_IMAGE = "bg_far_02", FIRST_REGION = "ZirizHouse";
    const float PIXELS_PER_UNIT = Coordinates.PIXEL_PER_UNIT, FADE = 10;

    /// <summary>How far the stitched rim reaches out from the board, in pixels, with room for shaking.</summary>
    const float RIM = 30;

    static readonly int colorId = Shader.Id("_Color");

    readonly FrameMesh shape = new();
    readonly Material material = new(Shader.Find("Sprites/Default")!);
    readonly MaterialPropertyBlock coverColor = new();
    readonly Vector3[] corners = new Vector3[4];

    [SceneObject("UIRoot/StageCanvas")] RectTransform canvasTr = null!;
    [SceneObject("UIRoot/StageCanvas/PlayableArea")] RectTransform areaTr = null!;
    [SceneObject("UIRoot/Camera")] Camera uiCamera = null!;
    [SceneObject("2DRoot/Camera")] Camera camera2D = null!;
    [SceneNode("2DRoot/Camera", "Frame")] MeshRenderer frameMeshRenderer = null!;
    [SceneNode("2DRoot/Camera", "Frame")] MeshFilter frameMeshFilter = null!;
    [SceneNode("2DRoot/Camera", "Plate")] MeshRenderer plateMeshRenderer = null!;
    [SceneNode("2DRoot/Camera", "Plate")] MeshFilter plateMeshFilter = null!;
    [SceneNode("2DRoot/Camera", "Cover")] MeshRenderer coverMeshRenderer = null!;
    [SceneNode("2DRoot/Camera", "Cover")] MeshFilter coverMeshFilter = null!;
    float textureAspectRatio;

    /// <summary>How much the picture covers the board, from 0 for not at all to 1.</summary>
    public float CoverAlpha
    {
        get;
        set
        {
            field = Math.Max(0, value);
            var isShown = !EngineMath.Approximately(field, 0);
            coverMeshRenderer.Node.SetActive(isShown);
            if (!isShown) return;
            coverColor.SetColor(colorId, Color.White.WithAlpha(field));
            coverMeshRenderer.SetPropertyBlock(coverColor);
        }
    }

    protected override bool OnSetup()
    {
        var picture = LoadPicture();
        textureAspectRatio = (float)picture.Width / picture.Height;
        material.MainTexture = picture;
        Prepare(frameMeshRenderer, frameMeshFilter, StageSortingOrder.Frame);
        Prepare(plateMeshRenderer, plateMeshFilter, StageSortingOrder.Plate);
        Prepare(coverMeshRenderer, coverMeshFilter, StageSortingOrder.Cover);
        CoverAlpha = 0;
        return true;
    }

    protected override void OnCleanup()
    {
        EngineObject.Destroy(frameMeshFilter.SharedMesh);
        EngineObject.Destroy(plateMeshFilter.SharedMesh);
        EngineObject.Destroy(coverMeshFilter.SharedMesh);
    }

    void Prepare(MeshRenderer renderer, MeshFilter filter, StageSortingOrder order)
    {
        renderer.SharedMaterial = material;
        renderer.SetSortingOrder(order);
        filter.SharedMesh = new();
    }

    static Texture LoadPicture()
    {
        var region = BasicStorage.GetLastVisitRegionId();
        var name = GameDB.RegionTable.Find(region.Length > 0 ? region : FIRST_REGION)?.StageBgName;
        if (string.IsNullOrEmpty(name)) name = DEFAULT_BACKGROUND_IMAGE;
        return Resources.Load<Texture>(BACKGROUND_IMAGE_FOLDER_PATH + name) ?? Resources.Load<Texture>(BACKGROUND_IMAGE_FOLDER_PATH + DEFAULT_BACKGROUND_IMAGE)!;
    }

    [Handler]
    void Handler(StageCameraController.Changed msg) => SetFramePixel(msg.Margin + new Vector4(RIM), msg.Offset, new(FADE), msg.AreaScale, msg.CanvasScale);

    /// <summary>Places the pictures around the board. Margin and fade are in pixels, in the order left, bottom, right, top.</summary>
    public void SetFramePixel(Vector4 margin, Vector2 offset, Vector4 fade, float areaScale, float canvasScale) =>
        SetFrame(margin / PIXELS_PER_UNIT, offset, fade / PIXELS_PER_UNIT, areaScale, canvasScale);

    /// <summary>Places the pictures around the board, with margin and fade in world units.</summary>
    public void SetFrame(Vector4 margin, Vector2 offset, Vector4 fade, float areaScale, float canvasScale)
    {
        var area = Scaled(GetRect(areaTr), areaScale);
        area = Rect.FromMinMax(area.x - margin.X + offset.X, area.y - margin.Y + offset.Y, area.xMax + margin.Z + offset.X, area.yMax + margin.W + offset.Y);
        var canvas = Scaled(GetRect(canvasTr), canvasScale);
        var outside = Rect.FromMinMax(
            Math.Min(canvas.x - 1, area.x - 0.1f), Math.Min(canvas.y - 1, area.y - 0.1f),
            Math.Max(canvas.xMax + 1, area.xMax + 0.1f), Math.Max(canvas.yMax + 1, area.yMax + 0.1f));
        var clear = Rect.FromMinMax(area.x + fade.X, area.y + fade.Y, area.xMax - fade.Z, area.yMax - fade.W);

        shape.Begin(PictureArea(outside));
        shape.AddFrame(outside, area, clear);
        shape.Fill(frameMeshFilter.SharedMesh!);

        shape.Begin(PictureArea(outside));
        shape.AddQuad(area);
        shape.Fill(plateMeshFilter.SharedMesh!);

        shape.Begin(PictureArea(outside));
        shape.AddQuad(FrameMesh.Bled(outside));
        shape.Fill(coverMeshFilter.SharedMesh!);
    }

    /// <summary>Returns the area of the whole picture, which keeps its proportions, covers everything and stays centred.</summary>
    Rect PictureArea(Rect outside)
    {
        var size = textureAspectRatio < outside.width / outside.height
            ? new Vector2(outside.width, outside.width / textureAspectRatio)
            : new Vector2(outside.height * textureAspectRatio, outside.height);
        return new(-size / 2, size);
    }

    /// <summary>Returns the area that an element of the interface covers on the board, relative to the board's camera.</summary>
    Rect GetRect(RectTransform tr)
    {
        tr.GetWorldCorners(corners);
        var (min, max) = (ToBoard(corners[0]), ToBoard(corners[2]));
        return Rect.FromMinMax(min.X, min.Y, max.X, max.Y);
    }

    Vector3 ToBoard(Vector3 point) => camera2D.ViewportToWorld(uiCamera.WorldToViewport(point)) - camera2D.Transform.Position;

    static Rect Scaled(Rect rect, float scale) => new(rect.Center - rect.Size * scale / 2, rect.Size * scale);
}
