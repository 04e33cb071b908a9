using Varnok.Model;

namespace Varnok;

/// <summary>What ends a step of a lesson.</summary>
public enum TutorialClearCondition
{
    None = -1,
    Match,
    Touch,
    SelectEraser,
    UseEraser,
    Waiting,
    SelectScissors,
    SelectHammer,
    UseScissors,
    UseHammer,
}

public enum TutorialStartCondition { None, PlayableColorObjectiveNotExist }

/// <summary>One step of a stage's lesson: what it highlights, says and allows.</summary>
public class StageTutorialAction
{
    const string RESOURCES_FOLDER = "/Resources/";

    public string Id = "", TemplateId = "", Name = "", Description = "";

    /// <summary>The cells that stay bright while everything else is darkened.</summary>
    public List<PointI> HighlightCells = [];
    public bool HighlightActionCount, HighlightObjectiveGroup, HighlightEraserButton, HighlightScissorsButton, HighlightHammerButton;
    public List<DirCell> Recommends = [];

    /// <summary>The only cells that the player can touch.</summary>
    public List<PointI> ControlCells = [];
    public bool ProhibitSwap, ProhibitBurst;
    public List<DirCell> Arrows = [];
    public bool ActionCountArrow, EraserButtonArrow, ScissorsButtonArrow, HammerButtonArrow;
    public List<DirCell> Hands = [];
    public List<PointI> AimTargetCells = [];
    public List<TextBox> TextBoxes = [];
    public List<Image> Images = [];
    public TutorialStartCondition StartCondition;
    public TutorialClearCondition Condition;

    /// <summary>Seconds after which the step ends by itself, for the condition Waiting.</summary>
    public float WaitingTime;
    public int WaitForScene;
    public float DelayBefore, DelayAfter;

    /// <summary>For a template, the ids of the stages that use it.</summary>
    public List<string> TemplateStages = [];

    /// <summary>A cell and a direction, which is an index into one of the tables in <see cref="StageTutorialInfo"/>.</summary>
    public record struct DirCell(PointI Position, int Direction);

    /// <summary>A box with text. Sizes and positions are in cells.</summary>
    public record struct TextBox(string? Text, PointF Size, PointF Position);

    public record struct Image(string? SpritePath, PointF Size, PointF Position);

    /// <summary>The tool that the player must activate or use in this step.</summary>
    public ItemType Tool => Condition switch
    {
        TutorialClearCondition.SelectEraser or TutorialClearCondition.UseEraser => ItemType.Eraser,
        TutorialClearCondition.SelectScissors or TutorialClearCondition.UseScissors => ItemType.Scissors,
        TutorialClearCondition.SelectHammer or TutorialClearCondition.UseHammer => ItemType.Hammer,
        _ => ItemType.Unknown
    };

    public bool UsesTool => Condition is TutorialClearCondition.UseEraser or TutorialClearCondition.UseScissors or TutorialClearCondition.UseHammer;

    /// <summary>Whether the action that ends the step moves pieces on the board.</summary>
    public bool MovesBoard => UsesTool || Condition == TutorialClearCondition.Match;

    /// <param name="path">The path of a file below a folder named "Resources".</param>
    public static Sprite? GetSprite(string? path) =>
        path?.Split(RESOURCES_FOLDER, 2) is [_, var name] ? Resources.Load<Sprite>(name.Split('.')[0]) : null;

    public bool HasTemplate() => !string.IsNullOrEmpty(TemplateId);

    /// <summary>Returns a copy whose text boxes and pictures can be changed; the other lists are shared.</summary>
    public StageTutorialAction Clone()
    {
        var copy = (StageTutorialAction)MemberwiseClone();
        copy.TextBoxes = [.. TextBoxes];
        copy.Images = [.. Images];
        return copy;
    }

    /// <summary>Takes over the texts and pictures of a template, but keeps their positions and sizes.</summary>
    public void ApplyTemplate(StageTutorialAction template)
    {
        for (var i = 0; i < Math.Min(TextBoxes.Count, template.TextBoxes.Count); i++)
            TextBoxes[i] = TextBoxes[i] with { Text = template.TextBoxes[i].Text };
        for (var i = 0; i < Math.Min(Images.Count, template.Images.Count); i++)
            Images[i] = Images[i] with { SpritePath = template.Images[i].SpritePath };
    }

    internal static void Members(SavedMembers file, ref StageTutorialAction step)
    {
        file.Value("Id", ref step.Id, "");
        file.Value("TemplateId", ref step.TemplateId, "");
        file.Value("Name", ref step.Name, "");
        file.Value("Description", ref step.Description, "");
        file.Records("HighlightCells", step.HighlightCells, Member);
        file.Value("HighlightActionCount", ref step.HighlightActionCount);
        file.Value("HighlightEraserButton", ref step.HighlightEraserButton);
        file.Value("HighlightScissorsButton", ref step.HighlightScissorsButton);
        file.Value("HighlightHammerButton", ref step.HighlightHammerButton);
        file.Records("Arrows", step.Arrows, Member);
        file.Records("TextBoxes", step.TextBoxes, Member);
        file.Records("Images", step.Images, Member);
        file.EnumNumber("TutorialClearCondition", ref step.Condition);
        file.Value("HighlightObjectiveGroup", ref step.HighlightObjectiveGroup);
        file.RequiredList("TemplateStageIds", step.TemplateStages);
        file.Value("ActionCountArrow", ref step.ActionCountArrow);
        file.Value("EraserButtonArrow", ref step.EraserButtonArrow);
        file.Value("ScissorsButtonArrow", ref step.ScissorsButtonArrow);
        file.Value("HammerButtonArrow", ref step.HammerButtonArrow);
        file.Records("AimTargetCells", step.AimTargetCells, Member);
        file.Value("ProhibitSwap", ref step.ProhibitSwap);
        file.Value("ProhibitBurst", ref step.ProhibitBurst);
        file.Records("ControlCells", step.ControlCells, Member);
        file.Value("WaitingTime", ref step.WaitingTime);
        file.Value("WaitForScene", ref step.WaitForScene);
        file.Value("DelayBefore", ref step.DelayBefore);
        file.Value("DelayAfter", ref step.DelayAfter);
        file.Records("Recommends", step.Recommends, Member);
        file.Records("Hands", step.Hands, Member);
        file.EnumNumber("TutorialStartCondition", ref step.StartCondition);
    }

    static void Member(SavedMembers file, ref PointI cell)
    {
        file.Required("x", ref cell.x);
        file.Required("y", ref cell.y);
    }

    static void Member(SavedMembers file, ref DirCell cell)
    {
        var (position, direction) = cell;
        file.Value("PositionX", ref position.x);
        file.Value("PositionY", ref position.y);
        file.Value("Direction", ref direction);
        cell = new(position, direction);
    }

    static void Member(SavedMembers file, ref TextBox box)
    {
        var (text, size, position) = box;
        file.Value("Text", ref text, "");
        Place(file, ref size, ref position);
        box = new(text, size, position);
    }

    static void Member(SavedMembers file, ref Image image)
    {
        var (path, size, position) = image;
        file.Value("SpritePath", ref path, "");
        Place(file, ref size, ref position);
        image = new(path, size, position);
    }

    static void Place(SavedMembers file, ref PointF size, ref PointF position)
    {
        file.Value("SizeX", ref size.x, 1);
        file.Value("SizeY", ref size.y, 1);
        file.Value("PositionX", ref position.x);
        file.Value("PositionY", ref position.y);
    }
}
