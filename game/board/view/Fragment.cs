/*
 * Drives the children of a debris template by plain arithmetic, one step per frame. Launch takes
 * an entity from the pool, OnSetup records how the children lie in the template, and RunChore lets
 * Burst draw random values for them before it calls Fly until the pieces are gone or the time is
 * up. Both work on the shared list of pieces, with the settings from the FragmentStatus on the
 * template's top node. OnCleanup puts the children back as recorded, since a pooled template is
 * used again.
 */
using System.Collections;
using System.Runtime.InteropServices;

namespace Varnok;

/// <summary>Debris of a broken piece: each sprite of its template is pushed away, spins, falls and fades.</summary>
public class Fragment : PoolableEntity<string, Vector3>
{
    const string FOLDER = "Stage/Fragment/", TEMPLATE_PATH = "FX/Template/";

    // The spin is given in degrees for each frame of a game that runs at this rate.
    const float FRAMES_PER_SECOND = 60;
    const float SCREEN_MARGIN = 1;

    readonly List<FragmentState> pieces = [];
    /// <summary>
    /// Set only while the debris runs. RunChore clears it before its own Cleanup, so OnCleanup
    /// cancels the chore only when the debris is interrupted from elsewhere.
    /// </summary>
    Chore? chore;

    public Transform? Template { get; private set; }
    /// <summary>
    /// Set only when a template was found and not cleared on cleanup, so read it only after
    /// checking Template.
    /// </summary>
    public FragmentStatus FragmentStatus { get; private set; } = null!;

    /// <summary>
    /// A struct in a list: loops that change pieces need references into the list's span, or they
    /// would change copies.
    /// </summary>
    struct FragmentState
    {
        public Transform Tr;
        public SpriteRenderer Sprite;
        public Vector3 InitialPosition, InitialScale;

        /// <summary>The speed in units per second.</summary>
        public Vector3 Power;
        /// <summary>
        /// The spin's sign is its direction. Life counts from the burst to full transparency, and
        /// TargetScale is a factor on the initial scale.
        /// </summary>
        public float RotatoryPower, Life, ScaleTime, TargetScale;
        public bool PlayEnd;
    }

    /// <param name="name">The name of a template below Stage/Fragment.</param>
    /// <returns>Null when the automatic tester runs, which shows nothing.</returns>
    public static Fragment? Launch(string name, Vector3 pos)
    {
        if (Scouter.IsActive()) return null;
        var fragment = EntityPool<Fragment>.SpawnSetup(name, pos)!;
        fragment.RunAndDespawn();
        return fragment;
    }

    public void RunAndDespawn()
    {
        chore = new(RunChore());
        chore.Execute();
    }

    protected override bool OnSetup(string name, Vector3 pos)
    {
        if (Scouter.IsActive()) return true;
        Template = Spawn(FOLDER + name, pos);
        // Setup succeeds even without a template; RunChore then skips the show and goes straight
        // to Cleanup.
        if (!Template) return true;
        FragmentStatus = Template.Node.GetOrAddComponent<FragmentStatus>();
        for (var i = 0; i < Template.ChildCount; i++)
        {
            var tr = Template.GetChild(i);
            var sprite = tr.GetComponent<SpriteRenderer>()!;
            sprite.SetSortingOrder(StageSortingOrder.Fragment);
            pieces.Add(new() { Tr = tr, Sprite = sprite, InitialPosition = tr.LocalPosition, InitialScale = tr.LocalScale });
        }
        return true;
    }

    protected override void OnCleanup()
    {
        var running = chore;
        chore = null;
        running?.Cancel();
        // The next OnSetup takes the transforms it finds as the initial ones, so leftovers of this
        // flight would add up. Colours need no reset here because Burst sets them.
        foreach (var piece in pieces)
            (piece.Tr.LocalPosition, piece.Tr.LocalScale, piece.Tr.LocalRotation) = (piece.InitialPosition, piece.InitialScale, Quaternion.Identity);
        pieces.Clear();
        if (Template)
        {
            // Must mirror the choice in Spawn: an instantiated template is destroyed, a pooled one
            // goes back.
            if (StageOptions.NotPoolingFragment) EngineObject.Destroy(Template.Node);
            else TemplatePool.Despawn(Template);
        }
        Template = null;
    }

    static Transform? Spawn(string template, Vector3 pos) =>
        (StageOptions.NotPoolingFragment ? TemplatePool.Instantiate(template, "2DRoot", null, pos) : TemplatePool.Spawn(template, "2DRoot", null, pos))?.Transform;

    IEnumerator RunChore()
    {
        if (Template)
        {
            Template.Node.SetActive(true);
            var status = FragmentStatus;
            var length = Burst(status);
            PlayFx(status);
            for (var time = 0f; time < length;)
            {
                time += Time.Delta;
                if (!Fly(status, time)) break;
                yield return WaitFor.Update();
            }
        }
        chore = null;
        Cleanup();
    }

    /// <summary>Gives each piece its speed and spin, and returns how many seconds the debris lasts at most.</summary>
    float Burst(FragmentStatus status)
    {
        var random = EngineRandom.ForLooks;
        var hit = new Vector3(Around(status.RandomHitRange), Around(status.RandomHitRange), 0);
        var minSpin = Math.Max(0, status.MinRotatoryPower);
        var minLife = Math.Max(status.DisappearStart, status.MinLife);
        foreach (ref var piece in CollectionsMarshal.AsSpan(pieces))
        {
            var away = piece.Tr.LocalPosition - hit;
            // The push weakens evenly with distance: with a radius of 1.5, a piece 0.75 from the
            // hit gets half the power, and one at 1.5 or beyond only falls.
            var nearness = status.PowerApplyRadius > 0 ? Math.Clamp(1 - away.Length() / status.PowerApplyRadius, 0, 1) : 0;
            var strength = nearness * Math.Max(0, status.CrashPower + Around(status.PowerRandomize));
            // X comes first, so the angle is measured from the Y axis; the sine for X and cosine
            // for Y below rely on that.
            var direction = MathF.Atan2(away.X, away.Y) + Around(status.DirectionRandomize);
            piece.Power = new Vector3(MathF.Sin(direction), MathF.Cos(direction), 0) * strength;
            piece.RotatoryPower = strength * (random.Value < 0.5f ? 1 : -1) * Between(minSpin, status.MaxRotatoryPower);
            piece.ScaleTime = Between(status.MinScalingTime, status.MaxScalingTime);
            piece.TargetScale = Between(status.MinTargetScale, status.MaxTargetScale);
            piece.Life = Between(minLife, status.MaxLife);
            piece.Sprite.Color = Color.White;
            piece.PlayEnd = false;
        }
        return Math.Max(minLife, status.MaxLife);

        float Around(float range) => random.Range(-range, range);
        // If the two are in the wrong order, the lower end of the range counts.
        float Between(float min, float max) => random.Range(min, Math.Max(min, max));
    }

    /// <summary>Moves the debris on by one frame. Returns false when every piece is gone.</summary>
    bool Fly(FragmentStatus status, float time)
    {
        var (seconds, isAnyLeft) = (Time.Delta, false);
        // The falling speed grows with the square of the time: at 9.8 it is 2.45 units per second
        // after half a second. PowerResist doesn't slow it.
        var fall = new Vector3(0, -status.GravityAcceleration * time * time * seconds, 0);
        var grow = Easing.Select(status.Easing);
        foreach (ref var piece in CollectionsMarshal.AsSpan(pieces))
        {
            if (piece.PlayEnd) continue;
            piece.Power = Slowed(piece.Power, status.PowerResist * seconds);
            piece.Tr.LocalPosition += fall + piece.Power * seconds;
            // The spin shrinks towards zero and keeps its sign, so it stops rather than turns
            // back.
            piece.RotatoryPower = MathF.CopySign(Math.Max(0, Math.Abs(piece.RotatoryPower) - Math.Max(0, status.RotatoryPowerReduce) * seconds), piece.RotatoryPower);
            piece.Tr.Rotate(Vector3.UnitZ, piece.RotatoryPower * seconds * FRAMES_PER_SECOND);
            // The scale is computed from the initial one, so it doesn't build up over frames. A
            // ScaleTime of zero leaves the size alone and avoids a division by zero.
            if (time <= piece.ScaleTime && piece.ScaleTime > 0)
            {
                var scale = 1 + (piece.TargetScale - 1) * grow(time / piece.ScaleTime);
                piece.Tr.LocalScale = piece.InitialScale with { X = piece.InitialScale.X * scale, Y = piece.InitialScale.Y * scale };
            }
            if (time > status.DisappearStart) piece.Sprite.Color = Color.White.WithAlpha(Fading(piece.Life, status.DisappearStart, time));
            piece.PlayEnd = piece.Sprite.Color.a <= 0 || IsOffScreen(piece.Tr.Position);
            isAnyLeft |= !piece.PlayEnd;
        }
        return isAnyLeft;
    }

    /// <summary>
    /// A speed of 4 slowed by 1 keeps three quarters of its vector. At or below the loss it becomes
    /// zero, which prevents a reversal and a division by zero.
    /// </summary>
    static Vector3 Slowed(Vector3 power, float by)
    {
        var speed = power.Length();
        return speed > by ? power * (1 - by / speed) : Vector3.Zero;
    }

    /// <summary>
    /// With a life of 1 and a start of 0.5, the alpha at 0.75 is 0.5. A life no longer than the
    /// start gives 0, so the piece vanishes as soon as fading begins.
    /// </summary>
    static float Fading(float life, float start, float time) => life > start ? Math.Max(0, (life - time) / (life - start)) : 0;

    static bool IsOffScreen(Vector3 position)
    {
        // Without a main camera no piece counts as off screen, and only fading or the time limit
        // ends it.
        if (Camera.Main is not { } camera) return false;
        var (min, max) = (camera.ViewportToWorld(Vector3.Zero), camera.ViewportToWorld(Vector3.One));
        return position.X < min.X - SCREEN_MARGIN || position.X > max.X + SCREEN_MARGIN || position.Y < min.Y - SCREEN_MARGIN || position.Y > max.Y + SCREEN_MARGIN;
    }

    void PlayFx(FragmentStatus status)
    {
        if (status.FXTemplateName.Length == 0) return;
        var pos = Template!.LocalPosition + new Vector3(status.FXPositionX, status.FXPositionY, status.FXPositionZ);
        FXPlayer.PlayOneShot(TEMPLATE_PATH + status.FXTemplateName, pos, 2, "2DRoot");
    }
}
