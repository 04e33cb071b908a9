namespace Varnok;

/// <summary>Shows the mileage. There is none yet: nothing leads here while <see cref="RunwayMileage"/> is locked.</summary>
public static class RunwayMileageDialog
{
    public static void Show(DialogOptions options) => LogSystem.Warning("There is no runway mileage yet");
}
