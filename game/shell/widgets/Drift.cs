namespace Varnok;

/// <summary>Keeps a picture gently in motion: to and fro, with a turn, larger and smaller. All go by one clock, so two copies move alike.</summary>
public class Drift : UIComponent
{
    /// <summary>How far it goes to one side.</summary>
    public Vector2 Way;

    /// <summary>Degrees.</summary>
    public float Turn;

    /// <summary>Share of its size.</summary>
    public float Swell;

    /// <summary>For there and back.</summary>
    public float Seconds = 5;

    /// <summary>Part of the way that it is ahead of others, 0 to 1.</summary>
    public float Start;

    Vector2 place;
    float turn;

    protected override void OnWake() => (place, turn) = (RectTr.AnchoredPosition, RectTr.LocalEuler.Z);

    protected override void OnUpdate()
    {
        var wave = MathF.Sin((Time.UnscaledNow / Seconds + Start) * MathF.Tau);
        if (Way != Vector2.Zero) RectTr.AnchoredPosition = place + Way * wave;
        if (Turn != 0) RectTr.LocalEuler = new(0, 0, turn + Turn * wave);
        if (Swell != 0) RectTr.LocalScale = new(1 + Swell * wave);
    }
}
