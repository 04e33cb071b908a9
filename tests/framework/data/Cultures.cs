using System.Globalization;

namespace Quorin.Tests;

static class Cultures
{
    /// <summary>Runs a check as usual and on a German device, where 1.5 is written 1,5 and the day comes before the month.</summary>
    public static void Everywhere(Action check)
    {
        var before = CultureInfo.CurrentCulture;
        try
        {
            foreach (var (name, written) in ((string, string)[])[("", "1.5"), ("de-DE", "1,5")])
            {
                CultureInfo.CurrentCulture = new CultureInfo(name);
                // A runtime without its tables of cultures hands out the invariant one under every name.
                Assert.Equal(written, 1.5.ToString());
                check();
            }
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }
}
