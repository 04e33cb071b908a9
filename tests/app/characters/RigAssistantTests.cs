/*
 * Checks what a rig's assistant does with the sounds and ends of animations. The tests play
 * "highfive1", and the handlers write each message or query they receive into a list. The
 * assistant plays the sound itself, asks for an answer first, or passes the events on to a
 * receiver.
 */
using Varnok;

namespace Tessaly.Tests;

public sealed class RigAssistantTests : RunningCharacters
{
    readonly CompositeRigCharacter ziriz;
    readonly RigAssistant assistant;
    readonly List<string> told = [];

    public RigAssistantTests()
    {
        ziriz = Create("ziriz");
        assistant = ziriz.GetRigCharacter().Tr.GetComponent<RigAssistant>()!;
        Quorin.GameSystem.Dispatcher.RegisterMethods(this);
    }

    [Quorin.Handler] void Handle(RigAssistant.SoundHappened msg) => told.Add(msg.Event.Text);
    [Quorin.Handler] void Handle(RigAssistant.AnimationCompleted msg) => told.Add(msg.AnimName);

    [Quorin.Handler]
    bool Handle(RigAssistant.SoundQuery query)
    {
        told.Add("asked for " + query.Input);
        query.Output = "";
        return true;
    }

    [Fact]
    public void Gestures_sound()
    {
        ziriz.Play("highfive1", false);
        // The two checks enclose the clap: it must start after 0.4 and no later than 0.6 seconds.
        Seconds(0.4f);
        Assert.False(Sound.IsPlaying("Clap"));
        Seconds(0.2f);
        Assert.True(Sound.IsPlaying("Clap"));
    }

    [Fact]
    public void Whoever_answers_decides_about_a_sound_also_for_silence()
    {
        // The assistant asks only when this is set. The handler returns true and so counts as an
        // answer, which keeps the clap from being played.
        assistant.QuerySoundEvent = true;
        ziriz.Play("highfive1", false);
        Seconds(0.6f);
        Assert.Equal(["asked for Clap"], told);
        Assert.False(Sound.IsPlaying("Clap"));
    }

    [Fact]
    public void A_receiver_hears_of_sounds_and_ends_instead()
    {
        assistant.ProcessSoundEvent = false;
        RigAssistant.SetReceiver(assistant.Node, this);
        ziriz.Play("highfive1", false);
        // Long enough for the whole clip, since its end must be told as well as its sound.
        Seconds(1.8f);
        Assert.Equal(["Clap", "highfive1"], told);
        Assert.False(Sound.IsPlaying("Clap"));
    }
}
