namespace Varnok;

/// <summary>Keeps a picture in gentle motion: to and fro, turning, growing and shrinking. Copies with the same values move alike.</summary>
public class Drift : UIComponent
{
    /// <summary>How far the picture moves to each side.</summary>
    public Vector2 Way;

    /// <summary>How far the picture turns to each side, in degrees.</summary>
    public float Turn;

    /// <summary>How much the picture grows and shrinks, as a part of its size.</summary>
    public float Swell;

    /// <summary>Seconds for one movement there and back.</summary>
    public float Seconds = 5;

    /// <summary>How far the picture is ahead of others in its movement, from 0 to 1.</summary>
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
