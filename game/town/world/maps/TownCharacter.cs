namespace Varnok;

/// <summary>A character whom a map lists, and the place where it stands until the story puts it elsewhere.</summary>
public class TownCharacter : TownObject
{
    /// <summary>The scale of the figure below its node. It makes people 1.1 units tall, as the rooms are drawn for.</summary>
    const float FIGURE_SCALE = 2f / 3;

    public static readonly Vector3 DEFAULT_LOCAL_SCALE = new(0.15f);

    public bool FlipX;

    public TownCharacter() => Scale = DEFAULT_LOCAL_SCALE;

    /// <summary>Creates a figure of the town's size that doesn't look like anybody yet.</summary>
    /// <param name="holder">The figure's node; null to create one.</param>
    public static CompositeRigCharacter CreateFigure(Transform? holder)
    {
        var figure = new CompositeRigCharacter { FigureScale = FIGURE_SCALE };
        figure.Setup(holder, RigSkeletonType.Animation);
        return figure;
    }

    /// <summary>Returns the character's row in the table; null, with a warning, for an unknown character.</summary>
    public CharacterRow? FindRow()
    {
        var row = GameDB.CharacterTable.Find(Name);
        if (row == null) EngineConsole.Warning("Character DB에 존재하지 않는 캐릭터입니다. 캐릭터를 먼저 만들어야 합니다. name: " + Name);
        return row;
    }

    public override CompositeRigCharacter CreateObject(Transform parent)
    {
        var figure = CreateFigure(holder: null);
        figure.FlipX = FlipX;
        if (FindRow() != null)
        {
            if (RigDB.GetOrDefault(CostumeStorage.GetRigId(Name) ?? "") is { } rig) figure.ApplyRow(rig);
            else EngineConsole.Warning("RigCharacterDB 존재하지 않는 캐릭터입니다. 캐릭터를 먼저 만들어야 합니다. name: " + Name);
        }
        figure.Tr.Name = Name;
        parent.AttachChild(figure.Tr);
        ApplyTransform(figure.Tr.Node);
        return figure;
    }

    public override void ExtractData(SceneNode node)
    {
        Name = node.Name;
        ExtractTransform(node);
    }

    public void ExtractData(CompositeRigCharacter figure)
    {
        FlipX = figure.FlipX;
        ExtractData(figure.Tr.Node);
    }
}
