/*
 * Builds the window back end from the options' size and product name.
 */
namespace Engine;

internal static class BackEnds
{
    public static IBackEnd OpenWindow(HostOptions options) => new WindowBackEnd(options.Width, options.Height, Application.ProductName);
}
