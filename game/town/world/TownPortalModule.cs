/*
 * Runs on messages: GridMap asks for an arrow when a portal prop enters its draw order, and for
 * its removal when the prop leaves or the grid is set up anew. Each arrow comes from a pool and is
 * remembered with its portal data, by which LastUpdate keeps it at its prop and a click finds the
 * map to load. Cutscenes and the world map fade the arrows together through one canvas group,
 * while a shared flag decides whether they are active at all.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows arrows over stairs and hatches, and takes the player through them to another map of the region.</summary>
public class TownPortalModule : Module
{
    const float HIDE_DURATION = 0.1f, SHOW_DURATION = 0.4f;

    [SceneObject("2DRoot/Camera")] readonly Camera camera2D = null!;
    [SceneObject("UIRoot/TownCanvas")] readonly Canvas townCanvas = null!;
    [SceneObject("UIRoot/TownCanvas/PortalGroup")] readonly CanvasGroup portalGroupCanvasGroup = null!;

    [Injection] readonly TownModule townModule = null!;

    [Managed] Chore? fadeChore;

    readonly List<RectTransform> indicatorList = [];
    /// <summary>
    /// Holds the same arrows as indicatorList, so both must change together.
    /// </summary>
    readonly Dictionary<RectTransform, PortalData> indicatorInfos = [];
    bool indicatorVisibleStatus = true;

    /// <summary>Where the arrow points.</summary>
    public enum IndicatorType { Top, Bottom, Left, Right }

    /// <summary>
    /// Compared by value, which lets the AddPortalCall handler recognise a portal that already has
    /// its arrow.
    /// </summary>
    public readonly record struct PortalData(SceneNode SceneNode, string ConnectedMap, IndicatorType IndicatorType);

    public class AddPortalCall : MessageBase
    {
        public PortalData Data;
    }

    public class RemovePortalCall : MessageBase
    {
        public SceneNode SceneNode = null!;
    }

    public class RemoveAllPortalCall : MessageBase;

    public class PortalIndicatorClicked : MessageBase
    {
        /// <summary>
        /// Must be the transform that AddIndicator returned, as it is the key to the portal data.
        /// </summary>
        public RectTransform? Tr;
    }

    /// <summary>Sent behind the curtain, like <see cref="ChangeMapEnded"/>, even when the new map fails to load.</summary>
    public class ChangeMapStarted : MessageBase;

    public class ChangeMapEnded : MessageBase;

    static bool IsCutscenePlaying => GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true };

    public override void OnRegistered() => portalGroupCanvasGroup.Alpha = 1;

    public override void OnUnregistering() => RemoveAllIndicators();

    // This runs after the camera has moved. Otherwise, the arrows would trail behind their props.
    public override void LastUpdate()
    {
        foreach (var (indicator, data) in indicatorInfos)
        {
            indicator.SetActive(indicatorVisibleStatus);
            UpdateIndicatorPosition(indicator, data.SceneNode);
        }
    }

    /// <summary>
    /// Returns the list itself, not a copy. Callers must not change it, or it no longer matches
    /// indicatorInfos.
    /// </summary>
    public List<RectTransform> GetIndicatorList() => indicatorList;

    /// <param name="silentUpdate">Whether the quests aren't updated for the new map.</param>
    /// <param name="cameraSize">The camera's size; 0 to leave the camera where the new map places it.</param>
    public IEnumerator PortalTo(string map, bool silentUpdate = false, bool exceptCharacter = false, float cameraSize = 0, Vector3 cameraPosition = default)
    {
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        new ChangeMapStarted().Dispatch();
        var isLoaded = townModule.LoadScene(townModule.CurrentRegionId, map, forcedLoad: false, !silentUpdate, exceptCharacter, doResourceUnload: true);
        // A position given with size 0 is ignored. Both are set after loading, or the new map's
        // own placement would replace them.
        if (isLoaded && !cameraSize.Approximately(0))
        {
            camera2D.OrthographicSize = cameraSize;
            camera2D.Transform.LocalPosition = cameraPosition;
        }
        new ChangeMapEnded().Dispatch();
        TransitionManager.TransitionOff();
    }

    public RectTransform AddIndicator(PortalData portalData)
    {
        // An undefined value such as 7 would ask for the template "UI/Indicator7", so it becomes
        // Top.
        var side = Enum.IsDefined(portalData.IndicatorType) ? portalData.IndicatorType : IndicatorType.Top;
        var indicator = (RectTransform)TemplatePool.Spawn("UI/Indicator" + side, portalGroupCanvasGroup.Transform, portalData.SceneNode.Name)!.Transform;
        // Status and position are set here too, so that a new arrow is right before the next
        // LastUpdate.
        indicator.SetActive(indicatorVisibleStatus);
        indicatorList.Add(indicator);
        indicatorInfos[indicator] = portalData;
        UpdateIndicatorPosition(indicator, portalData.SceneNode);
        return indicator;
    }

    /// <param name="name">The name of the arrow's prop.</param>
    public void RemoveIndicator(string name)
    {
        if (indicatorList.Find(indicator => indicator.Name == name) is not { } found) return;
        indicatorInfos.Remove(found);
        indicatorList.Remove(found);
        TemplatePool.Despawn(found);
    }

    /// <summary>
    /// Screen pixels become canvas units: at a scale factor of 2, (800, 400) gives (400, 200).
    /// </summary>
    public void UpdateIndicatorPosition(RectTransform indicator, SceneNode prop) =>
        indicator.AnchoredPosition = camera2D.WorldToScreen(prop.Transform.Position).AsVector2() / townCanvas.ScaleFactor;

    /// <summary>
    /// Ends because the first arrow's name always finds that arrow, so each pass shortens the list
    /// by one.
    /// </summary>
    void RemoveAllIndicators()
    {
        while (indicatorList.Count > 0) RemoveIndicator(indicatorList[0].Name);
    }

    void SetIndicatorsVisible(bool value)
    {
        // Without this, a show begun 0.1 s before a hide would finish last, at 0.4 s against 0.2
        // s, and bring the arrows back.
        fadeChore.SafeCancel();
        fadeChore = Chore.Execute(Fade, value);
    }

    IEnumerator Fade(bool isShown)
    {
        // A show activates the arrows before fading in; a hide leaves the flag as it is, so that
        // they stay active while they fade out.
        indicatorVisibleStatus |= isShown;
        yield return TweenAnimation.Play(isShown
            ? TweenAnimation.Fade(portalGroupCanvasGroup, from: 0, to: 1, SHOW_DURATION, Easing.QuadOut)
            : TweenAnimation.Fade(portalGroupCanvasGroup, from: 1, to: 0, HIDE_DURATION, Easing.ExpoIn));
        indicatorVisibleStatus = isShown;
    }

    [Handler]
    void Handler(AddPortalCall call)
    {
        // The call arrives with a delay, in which the prop may have disappeared, or disappeared and come back.
        var prop = call.Data.SceneNode;
        // If a prop goes and returns within the delay, two equal calls arrive: the first adds the
        // arrow, the second finds its data and does nothing.
        if (prop && prop.ActiveSelf && prop.Transform.Parent && !indicatorInfos.ContainsValue(call.Data)) AddIndicator(call.Data);
    }

    [Handler]
    void Handler(RemovePortalCall call) => RemoveIndicator(call.SceneNode.Name);

    [Handler]
    void Handler(RemoveAllPortalCall call) => RemoveAllIndicators();

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(PortalIndicatorClicked msg)
    {
        // The arrow may be gone by now, and a null key would make the dictionary throw.
        if (msg.Tr != null && indicatorInfos.TryGetValue(msg.Tr, out var data)) yield return PortalTo(data.ConnectedMap);
    }

    [Handler]
    void Handler(TownCutscene.CutsceneStarted msg) => SetIndicatorsVisible(false);

    [Handler]
    void Handler(TownCutscene.CutsceneEnded msg) => SetIndicatorsVisible(true);

    [Handler]
    void Handler(WorldMapModule.WorldMapOpened msg)
    {
        if (!IsCutscenePlaying) SetIndicatorsVisible(false);
    }

    [Handler]
    void Handler(WorldMapModule.WorldMapClosed msg)
    {
        // Closing the world map during a cutscene must not show the arrows; CutsceneEnded does
        // that.
        if (!IsCutscenePlaying) SetIndicatorsVisible(true);
    }
}
