using System.ComponentModel;
using System.Diagnostics;
using Services;

namespace Tessaly;

/// <summary>Shows reminders that fall due while the player is in another window, in the game's title until the player returns.</summary>
/// <param name="tellsDesktop">Whether reminders also go to the desktop's notifications, where it has any.</param>
sealed class ReminderLink(Reminders reminders, bool tellsDesktop) : Module
{
    public override void Update()
    {
        var due = reminders.TakeDue();
        if (Screen.IsInFront) Screen.Title = Application.ProductName;
        else if (due != null) Show(due);
    }

    void Show(Reminder reminder)
    {
        Screen.Title = $"{(reminder.Badge > 0 ? $"({reminder.Badge}) " : "")}{Application.ProductName}: {reminder.Text}";
        if (!tellsDesktop) return;
        try
        {
            Process.Start("notify-send", ["--app-name=" + Application.ProductName, "--", reminder.Text]).Dispose();
        }
        catch (Win32Exception)
        {
            LogSystem.Info("There is no notify-send: the reminder stands in the title only");
        }
    }
}
