namespace Varnok;

/// <summary>Chains that cover cells until they are hit often enough.</summary>
public class Muffler : Gimmick
{
    public class Destroyed : MessageBase
    {
        public PointI Cell;
    }

    public bool IsActive => false;

    public bool IsMufflerCell(PointI cell) => false;
    public bool ExistMuffler(PointI cell) => false;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
