/*
 * Loads and shows rewarded videos through the one object that the network shares. OnSetup fetches
 * this object and connects the callbacks, and OnCleanup disconnects them; in between, RequestVideo
 * and ShowVideo use it again and again. If the network isn't started at setup, video stays null
 * and requests return false until the next setup.
 */
using System.Diagnostics;

namespace Quorin;

/// <summary>The rewarded video, of which the ad network has only one. The network's callbacks arrive as messages.</summary>
public class RewardBasedVideoAd : ResettableEntity
{
    internal const string CANCELED_MESSAGE = "Canceled to load another ad.";

    [Injection] readonly AdMobModule adMobModule = null!;

    readonly Stopwatch loadTime = new();
    NetworkAd? video;

    public class LoadFinished : MessageBase
    {
        public string UnitId = "", Message = "";
        public bool Success;
        public TimeSpan Elapsed;
    }

    public class VideoOpening : MessageBase;

    public class VideoFinished : MessageBase
    {
        public bool Rewarded;
        public NetworkReward? Reward;
    }

    public class VideoClosed : MessageBase;

    public string UnitId { get; private set; } = "";
    public bool IsLoadingRewardBasedVideo { get; private set; }
    public bool IsRewarded { get; private set; }
    public bool IsLoaded => video is { IsLoaded: true };

    /// <summary>Loads a video. If another unit is still loading, that is cancelled. False without a network.</summary>
    public bool RequestVideo(string unitId)
    {
        if (video == null) return false;
        if (unitId == UnitId && (IsLoadingRewardBasedVideo || IsLoaded)) return true;
        // Must run before UnitId changes, because the message names the unit whose load is
        // cancelled.
        if (IsLoadingRewardBasedVideo) FinishLoad(success: false, CANCELED_MESSAGE);
        UnitId = unitId;
        IsLoadingRewardBasedVideo = true;
        // A reward from the last video would otherwise keep OnClosed from reporting that this one
        // ended without any.
        IsRewarded = false;
        loadTime.Restart();
        video.Load(unitId, adMobModule.BuildRequest());
        return true;
    }

    public bool ShowVideo()
    {
        if (video is not { IsLoaded: true })
        {
            LogSystem.Error(video == null ? "Reward based video is null" : "Reward based video is not ready yet");
            return false;
        }
        video.Show();
        return true;
    }

    protected override bool OnSetup()
    {
        // A second instance would replace the handlers of the first on the shared object.
        if (EntitySystem.IsExist<RewardBasedVideoAd>())
        {
            LogSystem.Error("Another RewardBasedVideoAd instance already exists.");
            return false;
        }
        UnitId = "";
        IsLoadingRewardBasedVideo = IsRewarded = false;
        video = AdMobModule.StartedNetwork?.RewardBasedVideo;
        // Setup succeeds without a network too; only the requests fail.
        if (video == null) return true;
        video.Loaded = () => FinishLoad(success: true, "");
        video.FailedToLoad = message => FinishLoad(success: false, message);
        video.Opening = () => new VideoOpening().EnqueueDispatch();
        video.EarnedReward = OnRewarded;
        video.Closed = OnClosed;
        return true;
    }

    protected override void OnCleanup()
    {
        video?.Unsubscribe();
        video = null;
    }

    void FinishLoad(bool success, string message)
    {
        // Elapsed thus covers the time from the Restart in RequestVideo to this result.
        loadTime.Stop();
        IsLoadingRewardBasedVideo = false;
        new LoadFinished { UnitId = UnitId, Success = success, Message = message, Elapsed = loadTime.Elapsed }.EnqueueDispatch();
    }

    void OnRewarded(NetworkReward reward)
    {
        new VideoFinished { Rewarded = true, Reward = reward }.EnqueueDispatch();
        IsRewarded = true;
    }

    void OnClosed()
    {
        // A reward has already sent VideoFinished from OnRewarded. So a rewarded video gives
        // VideoFinished with the reward, then VideoClosed; one closed early gives VideoFinished
        // with Rewarded false, then VideoClosed.
        if (!IsRewarded) new VideoFinished().EnqueueDispatch();
        new VideoClosed().EnqueueDispatch();
    }
}
