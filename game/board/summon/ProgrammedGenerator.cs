namespace Varnok;

/// <summary>A generator that makes pieces as the stage file says. It may show a picture, which moves when a piece comes.</summary>
public abstract class ProgrammedGenerator : Generator, IResettableEntity<PointI, SpawnInfo>
{
    const float WORK_TIME = 0.2f;
    const float WORK_SCALE = 0.8f;
    const string WORK_SOUND = "BonusGeneratorWork";

    SpawnInfo spawnInfo = new();
    float workEndTime;

    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    protected TileView View { get; set; } = null!;

    public bool Setup(PointI cell, SpawnInfo spawnInfo)
    {
        BeginSetup(cell);
        this.spawnInfo = spawnInfo;
        SetProgramme(spawnInfo);
        View.Node.SetActive(spawnInfo.SpriteName.Length > 0);
        if (spawnInfo.SpriteName.Length > 0) Show();
        return EndSetup(new Setuped { Generator = this });
    }

    public override void Update()
    {
        base.Update();
        if (workEndTime == 0) return;
        var rate = Math.Clamp(1 - (workEndTime - Time.Now) / WORK_TIME, 0, 1);
        var scale = 1 - (1 - WORK_SCALE) * Math.Min(rate, 1 - rate);
        View.SpriteScale = new(scale, scale, 1);
        if (rate == 1) workEndTime = 0;
    }

    protected abstract void SetProgramme(SpawnInfo spawnInfo);

    /// <summary>Returns the next kind to make; null when the programme has none for this step.</summary>
    protected abstract SpawnTile? ChooseNext();

    protected override void OnSpawn()
    {
        // A random colour fills the gap, since the board would never rest with an empty cell.
        var spawnTile = ChooseNext() ?? SpawnTile.Color;
        Deploy(spawnTile);
        if (spawnTile > SpawnTile.Group6 && spawnInfo.SpriteName.Length > 0) SoundModule.PlaySound(WORK_SOUND);
        if (workEndTime == 0) workEndTime = Time.Now + WORK_TIME;
    }

    void Show()
    {
        View.Position = Cell.ToVector2();
        View.SpriteRotationEuler = new(0, 0, GetGeneratorAngle());
        View.SpriteScale = Vector3.One;
        View.SetSprite(spawnInfo.SpriteName);
        View.SetSortingOrder(StageSortingOrder.Generator);
    }

    float GetGeneratorAngle()
    {
        var dir = Gravity.GetGravityDir(Cell);
        return dir == PointI.Bottom ? 0 : dir == PointI.Top ? 180 : dir == PointI.Right ? 90 : -90;
    }
}

/// <summary>Makes random kinds of pieces, each as often as its weight says.</summary>
public class ProbabilityGenerator : ProgrammedGenerator
{
    readonly List<SpawnTile> pool = [];

    public override bool IsSpawn(SpawnTile spawnTile) => pool.Contains(spawnTile);

    protected override void SetProgramme(SpawnInfo spawnInfo)
    {
        pool.Clear();
        foreach (var element in spawnInfo.Elements) pool.AddRange(Enumerable.Repeat(element.SpawnTile, Math.Max(0, element.Value)));
    }

    protected override SpawnTile? ChooseNext() => pool.Count == 0 ? null : pool[EngineRandom.Range(0, pool.Count)];
}

/// <summary>Makes the kinds that are listed for each step, in a loop if the stage says so; random colours for steps without any.</summary>
public class SequentialGenerator : ProgrammedGenerator
{
    readonly Dictionary<int, List<SpawnTile>> steps = [];
    int length, index;

    public override bool IsSpawn(SpawnTile spawnTile) => steps.Values.Any(kinds => kinds.Contains(spawnTile));

    protected override void SetProgramme(SpawnInfo spawnInfo)
    {
        steps.Clear();
        foreach (var element in spawnInfo.Elements) steps.GetOrNew(element.Value - 1).Add(element.SpawnTile);
        length = spawnInfo.Loop ? spawnInfo.Length : 0;
        index = 0;
    }

    protected override SpawnTile? ChooseNext()
    {
        var step = length > 0 ? index % length : index;
        index++;
        return steps.TryGetValue(step, out var kinds) ? kinds[EngineRandom.Range(0, kinds.Count)] : null;
    }
}
