namespace Varnok;

/// <summary>Sends hearts to neighbours and asks for them. There is none yet, so the buttons that lead here are hidden.</summary>
public static class HeartTransferDialog
{
    public static void Show(HeartTransfer.Order order, Vector3 pos, DialogOptions options) => LogSystem.Warning("There are no neighbours yet");
}
