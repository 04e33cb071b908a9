namespace Workbench;

/// <summary>Starts the modules that the components of the workshop scene need.</summary>
public class WorkshopBootstrap : Bootstrap
{
    public override void InitializeModule()
    {
        GameSystem.RegisterModule(new SKAnimationAssistantModule(), groupId: null, ModulePriority.Default);
        GameSystem.RegisterModule(new GrayScaleEffector(), groupId: null, ModulePriority.Default);
    }
}

/// <summary>Connects the workshop's buttons with what they do, and shows which clips run and which sounds were heard.</summary>
sealed class WorkshopDemo : ScriptComponent
{
    /// <summary>A layer without a name, which only the overlay camera draws.</summary>
    const int OVERLAY_LAYER = 2;

    static readonly string[] danceSounds = ["ItemTap", "PopupOpen", "PopupClose"];

    readonly List<string> heard = [];
    AnimatorAnimation dancer = null!;

    protected override void OnStart()
    {
        dancer = Part<AnimatorAnimation>("Dancer");
        Part<AnimationAssistant>("Dancer").Conditions["merry"] = "";
        SceneNode.Find("Overlaid")!.Layer = OVERLAY_LAYER;
        Part<Button>("Dance").Clicked += Dance;
        Part<Button>("Make").Clicked += MakeBadges;
        Part<Button>("Shake").Clicked += () => Part<CameraShake>("2DRoot/Camera").Shake(frequncy: new(7, 5, 0), power: new(0.6f, 0.6f, 0), duration: 2);
        Part<Button>("Grey").Clicked += () => GrayScaleEffector.Activate(Color.White, duration: 0.3f, delay: 0);
        Part<Button>("Colour").Clicked += () => GrayScaleEffector.Deactive(duration: 0.3f, delay: 0);
        Part<Button>("Busy").Clicked += () => new BusyCord().Run();
    }

    protected override void OnUpdate()
    {
        var rolling = dancer.ClipInfoes.Where(info => info.IsPlaying()).Select(info => info.Clip.Name);
        Part<Text>("Clips").Value = string.Join(" + ", rolling.DefaultIfEmpty("still"));
        heard.AddRange([.. danceSounds.Except(heard).Where(sound => Sound.IsPlaying(sound))]);
        Part<Text>("Sounds").Value = string.Join(", ", heard.DefaultIfEmpty("silent"));
    }

    static T Part<T>(string path) where T : class => TransformEx.Find(path)!.GetComponent<T>()!;

    void Dance()
    {
        var controller = Part<Animator>("Dancer").Controller!;
        AnimationClip Clip(string name) => controller.Clips.First(clip => clip.Name == name);
        dancer.PlaySingle(Clip("Hop"));
        dancer.QueueAtTail(Clip("Sway"));
        dancer.QueueCrossFaded(Clip("Bow"), crossFadeRange: 0.4f);
    }

    /// <summary>Makes two badges: one from the repository as it is, and one with the values of key data.</summary>
    void MakeBadges()
    {
        var plain = Repository.Instantiate("Badge")!;
        Node.AttachChild(plain);
        plain.Transform.LocalPosition = new Vector3(-80, -130, 0);
        var data = new KeyData
        {
            TemplateName = "Demo/Workshop/Badge",
            IsntanceName = "KeyBadge",
            KeyValues = [new() { Key = "Word/Text.Value", Value = "Keys" }, new() { Key = "RectTransform.AnchoredPosition", Value = "80, -130" }]
        };
        Node.AttachChild(KeyDataComponent.Instantiate(data)!);
    }

    /// <summary>A thread that never returns from its first pass. The program must end in spite of it.</summary>
    sealed class BusyCord : Cord
    {
        protected override void Update() => Thread.Sleep(Timeout.Infinite);
    }
}
