using System.Collections;

namespace Workbench;

// Deals with screens of any kind: tries some of their buttons, and then leaves them.
sealed partial class JourneyPlayer
{
    const int MOST_TRIES = 4;
    const double USUAL_WISH = 0.3, WISH_FOR_NEW_DRESS = 0.8;
    const float ARROW_LENGTH = 60;

    /// <summary>How far the wheel is turned to new clothes, since a list begins with those that the player owns.</summary>
    const int NOTCHES_TO_NEW_CLOTHES = 3;

    /// <summary>How many pixels a control seems farther away for each useless click, so that its neighbours get a chance.</summary>
    const float PIXELS_OF_DOUBT = 30;

    /// <summary>Screens that lie above all others.</summary>
    static readonly string[] outsideScreens = ["AdvertCanvas", "StoreCanvas", "ShareCanvas", "OfferwallCanvas"];

    /// <summary>Screens beside the board, which are left alone while that moves.</summary>
    static readonly string[] besideBoard = ["StageCanvas", "StageMenuCanvas", "ScreenCanvas"];

    /// <summary>How likely players click a control that is new to them, by its screen and name, or by its name alone.</summary>
    static readonly Dictionary<string, double> wishes = new()
    {
        ["StartStoryQuest"] = 1,
        ["TouchResult"] = 1,
        ["OkButton"] = 0.7,
        ["StagePrepareDialog/OkButton"] = 0,
        ["StageContinueDialog/OkButton"] = 0.2,
        ["BuyHeartDialog/OkButton"] = 0.1,
        ["StoreCanvas/ConfirmButton"] = 0,
        ["StoreCanvas/FailButton"] = 0,
        ["GameSettingDialog/Leave"] = 0,
        ["LogOutButton"] = 0,
        ["LanguageButton"] = 0,
        ["SkipButton"] = 0,
    };

    /// <summary>The controls by which a screen can be left, in the order in which they are looked for.</summary>
    static readonly string[] exits = ["CloseButton", "CancelButton", "ExitButton", "Back", "OkButton", "TownButton"];

    /// <summary>Screens that are mostly opened to say yes: to play, or to buy and wear what was tried on.</summary>
    static readonly string[] goneThrough = ["StagePrepareDialog", "RunwayCanvas", "CostumeBuyDialog"];

    /// <summary>The controls that were clicked or are not wanted, since the player was last free in the town.</summary>
    readonly HashSet<SceneNode> known = [];
    readonly Dictionary<string, int> tries = [];
    readonly Dictionary<SceneNode, int> clicks = [];

    /// <summary>Whether the next screen opens because the player asked for it, and not by itself.</summary>
    bool isCurious;

    IEnumerator? Look(List<SceneNode> controls)
    {
        if (DialogModule.FocusedDialog is { IsVisible: true } dialog && !WildSteps.AsksToQuit()) Meet(Path.GetFileName(dialog.TemplateName));
        controls = FindFront(controls);
        if (controls.Count == 0 || PlayTarget.Shows("AdvertCanvas/Bar") && !PlayTarget.Shows("AdvertCanvas/Full")) return null;
        if (WildSteps.AsksToQuit() && controls.Find(control => control.Name == "CancelButton") is { } no) return Click(no);
        var screen = NameScreen(controls[0]);
        Meet(screen);
        if (tries.GetValueOrDefault(screen) >= MOST_TRIES) return Leave(screen, controls);
        var forSale = controls.FindAll(IsForSale);
        if (screen == "RunwayCanvas" && forSale.Count == 0 && random.Next(2) == 0)
        {
            tries[screen] = tries.GetValueOrDefault(screen) + 1;
            return Hand.Wheel(PlayTarget.FromPicture(940, 340), -NOTCHES_TO_NEW_CLOTHES);
        }
        if ((forSale.Find(IsWantedHere) ?? controls.Find(IsWantedHere)) is not { } wanted) return Leave(screen, controls);
        // A player who has found a new dress buys it, and tries nothing else.
        tries[screen] = IsForSale(wanted) ? MOST_TRIES : tries.GetValueOrDefault(screen) + 1;
        isCurious = true;
        return Click(wanted);

        bool IsWantedHere(SceneNode control) => IsWanted(screen, control);
    }

    static List<SceneNode> FindFront(List<SceneNode> controls)
    {
        if (controls.FindAll(control => outsideScreens.Contains(NameScreen(control))) is [_, ..] outside) return outside;
        if (DialogModule.FocusedDialog is { } dialog) return controls.FindAll(control => control.Transform.IsChildOf(dialog.Tr));
        return States is { CurrentState: AppStateModule.State.Stage } ? controls.FindAll(control => !besideBoard.Contains(NameScreen(control))) : controls;
    }

    /// <summary>The control at the tip of an arrow that leads the player; null when there is no arrow.</summary>
    SceneNode? FindPointedAt(List<SceneNode> controls)
    {
        var drifting = new List<Drift>();
        SceneNode.AllActive(drifting);
        if (!TownTutorial.IsLeading() || drifting.Find(drift => drift.Transform.Parent is { Name: "Arrow" })?.Transform.Parent is not { } arrow) return null;
        var tip = LessonHand.OnScreen(arrow.ToWorld(new(ARROW_LENGTH, 0, 0)));
        return controls.MinBy(control => Vector2.Distance(PlayTarget.Centre(control), tip) + clicks.GetValueOrDefault(control) * PIXELS_OF_DOUBT);
    }

    IEnumerator Leave(string screen, List<SceneNode> controls)
    {
        isCurious = false;
        if (goneThrough.Contains(screen) && controls.Find(control => control.Name == "OkButton") is { } ok && clicks.GetValueOrDefault(ok) < 2) return Click(ok);
        if (exits.Select(exit => controls.Find(control => control.Name == exit)).FirstOrDefault(way => way != null) is { } way) return Click(way);
        return random.Next(3) > 0 ? Hand.Press(KeyCode.Escape) : ReadOn();
    }

    bool IsWanted(string screen, SceneNode control)
    {
        if (!known.Add(control)) return false;
        var usual = IsForSale(control) ? WISH_FOR_NEW_DRESS : USUAL_WISH;
        return random.NextDouble() < wishes.GetValueOrDefault($"{screen}/{control.Name}", wishes.GetValueOrDefault(control.Name, usual));
    }

    /// <summary>Whether the control is a costume with a price.</summary>
    static bool IsForSale(SceneNode control) =>
        control is { Name: "Collider", Transform.Parent: { } costume } && costume.FindBelow("PriceTag") is { Node.ActiveInHierarchy: true };

    /// <summary>The name of the dialog that a control belongs to, or else of its canvas.</summary>
    static string NameScreen(SceneNode control)
    {
        var path = control.Transform.GetFullName().Split('/', StringSplitOptions.RemoveEmptyEntries);
        var depth = path is [_, "DialogCanvas" or "CustomDialogCanvas", _, ..] ? 2 : 1;
        return path[Math.Min(depth, path.Length - 1)].Replace("(Clone)", "");
    }
}
