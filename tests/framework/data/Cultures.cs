using System.Globalization;

namespace Quorin.Tests;

static class Cultures
{
    /// <summary>Runs a check as usual and then with German settings, where 1.5 is written 1,5 and dates begin with the day.</summary>
    public static void Everywhere(Action check)
    {
        var before = CultureInfo.CurrentCulture;
        try
        {
            foreach (var (name, written) in ((string, string)[])[("", "1.5"), ("de-DE", "1,5")])
            {
                CultureInfo.CurrentCulture = new CultureInfo(name);
                // Without data about cultures, .NET would silently use the invariant one instead.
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
