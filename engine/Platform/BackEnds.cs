namespace Engine;

internal static class BackEnds
{
    public static IBackEnd OpenWindow(HostOptions options) => throw new NotImplementedException();
}
