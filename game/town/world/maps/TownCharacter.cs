namespace Varnok;

/// <summary>Somebody whom a map lists, and where they stand until the story puts them elsewhere.</summary>
public class TownCharacter : TownObject
{
    /// <summary>Of the figure below its node: it makes people 1.1 units tall, which is what the rooms are drawn for.</summary>
    const float FIGURE_SCALE = 2f / 3;

    public static readonly Vector3 DEFAULT_LOCAL_SCALE = new(0.15f);

    public bool FlipX;

    public TownCharacter() => Scale = DEFAULT_LOCAL_SCALE;

    /// <summary>A figure of the town's size, still without a look.</summary>
    /// <param name="holder">None: a node of its own.</param>
    public static CompositeRigCharacter CreateFigure(Transform? holder)
    {
        var figure = new CompositeRigCharacter { FigureScale = FIGURE_SCALE };
        figure.Setup(holder, RigSkeletonType.Animation);
        return figure;
    }

    /// <summary>The character's row; none, with a warning, for somebody unknown.</summary>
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
