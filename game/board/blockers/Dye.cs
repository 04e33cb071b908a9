namespace Varnok;

/// <summary>Paint that bombs carry over the board.</summary>
public class Dye : Gimmick
{
    /// <summary>Nobody answers on a board without dye.</summary>
    public class IsStainedBombQuery : QueryBase
    {
        public Bomb Bomb = null!;
        public bool IsStained;
    }

    /// <summary>The bomb carries dye from now on.</summary>
    public class Stained : MessageBase
    {
        public Bomb Bomb = null!;
    }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
