/*
 * Steps butterfly flights by hand, with no game loop, and builds their paths directly. The
 * one-piece board is there for its scene, from which the tests take the camera that flights and
 * paths need. It is disposed after each test.
 */
namespace Varnok.Tests;

public sealed class ButterflyFlightTests : IDisposable
{
    readonly TextBoard board = new("Y");

    static Camera Camera => SceneNodeEx.Find<Camera>("2DRoot/Camera")!;

    public void Dispose() => board.Dispose();

    [Theory]
    [InlineData(1f / 144)]
    [InlineData(1f / 60)]
    [InlineData(1f / 4)]
    public void Every_flight_arrives_however_long_the_frames_are(float frame)
    {
        for (var i = 0; i < 600; i++)
        {
            var (from, to) = (RandomPlace(), RandomPlace());
            // Every third flight gets a heading of i radians, up to 597, so angles far beyond a
            // full turn must work too.
            var flight = new ButterflyFlight(from, to, startAngle: i % 3 == 0 ? i : null, Camera);
            // The limit of 8 seconds ends the loop if a flight never arrives.
            for (var time = 0f; time < 8 && !flight.HasArrived; time += frame) flight.Advance(frame);
            Assert.True(flight.HasArrived, $"From {from} to {to} it is still at {flight.Position}");
        }
    }

    [Fact]
    public void A_butterfly_with_a_heading_sets_out_along_it()
    {
        var flight = new ButterflyFlight(Vector3.Zero, new(-8, 0, 0), startAngle: MathF.PI / 2, Camera);
        flight.Advance(0.01f);
        // The target lies to the left, yet the butterfly first moves right at about 12 units a
        // second: 0.12 in 0.01 s.
        Assert.Equal(0.12f, flight.Position.X, 0.005f);
    }

    [Fact]
    public void Loops_and_bows_are_flown_only_where_they_are_seen()
    {
        Func<Vector3, Vector3, Camera, CatmullRomSpline?>[] kinds = [ButterflyPaths.GetValidCircularPivotData, ButterflyPaths.GetValidCurvedPivotData];
        var (from, to) = (new Vector3(-4, 0, 0), new Vector3(4, 0, 0));
        foreach (var build in kinds)
        {
            Camera.OrthographicSize = 9;
            var path = build(from, to, Camera)!;
            // A distance beyond the end must give the end point.
            Assert.Equal((from, to), (path.GetPosition(0), path.GetPosition(path.TotalDistance + 1)));
            Assert.True(path.TotalDistance > 8.5f);
            Camera.OrthographicSize = 1;
            Assert.Null(build(from, to, Camera));
        }
    }

    static Vector3 RandomPlace() => Coordinates.CellToWorld(new PointI(EngineRandom.Range(-5, 6), EngineRandom.Range(-4, 5)));
}
