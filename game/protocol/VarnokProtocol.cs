/*
 * Fills the lookup tables of the base class with one row per message type, giving its direction,
 * its id and a signature of its fields. The constructor makes all the rows, and the base class
 * then answers lookups by type or by id and compares signatures with the other end. Since the
 * class is sealed and only the constructor adds rows, the tables stay as they are once an instance
 * exists. Requests have no separate rows for their replies, because a reply is read from the
 * request object itself, as SyncReportModule does with its totals.
 */
namespace Varnok.Protocol;

/// <summary>The messages that the game and its server know. An id never changes: a message with other fields is a new one ("V2").</summary>
public sealed class VarnokProtocol : TSEProtocol
{
    /// <summary>
    /// Each type and each id may occur only once, because a repeat of either makes Add throw and no
    /// protocol is created. No row may use the id 0, which ToId returns for a type without a row.
    /// The order of rows sets the order of pairs in FieldSignatures, but the check looks each pair
    /// up by id, so both ends needn't list them alike.
    /// </summary>
    public VarnokProtocol()
    {
        // An id from 0x80000000 up turns negative: this row appears in FieldSignatures as
        // "-428710538,516629524".
        Add(typeof(LoginReq), MessageDirection.ToServer, id: 0xE6726576, signature: 0x1ECB2414);
        Add(typeof(CancelMembershipReq), MessageDirection.ToServer, id: 0x64B69AEC, signature: 0xD62472A1);
        Add(typeof(SyncReqV3), MessageDirection.ToServer, id: 0xD0019453, signature: 0x35B4ED6A);
        Add(typeof(ProbeSolidTimestampsReq), MessageDirection.ToServer, id: 0x977A825A, signature: 0xEFE5F3EA);
        Add(typeof(DownloadStorySolidReq), MessageDirection.ToServer, id: 0x6E8256BD, signature: 0xF4F6B85E);
        Add(typeof(DownloadStoryCharacterSolidReq), MessageDirection.ToServer, id: 0x8208B39C, signature: 0x26F91F3A);
        Add(typeof(DownloadStoryPropSolidReq), MessageDirection.ToServer, id: 0x90FBE496, signature: 0x879AC58D);
        Add(typeof(DownloadCostumeSolidReq), MessageDirection.ToServer, id: 0xA18CE153, signature: 0xF5E735C9);
        Add(typeof(DownloadStashSolidReq), MessageDirection.ToServer, id: 0x209BF2F0, signature: 0x29ECD0ED);
        // An upload has the same signature as the download of its kind, here 0xF4F6B85E. That is
        // allowed, since signatures are only compared under their own id.
        Add(typeof(UploadStorySolidReq), MessageDirection.ToServer, id: 0x4B0685B3, signature: 0xF4F6B85E);
        Add(typeof(UploadStoryCharacterSolidReq), MessageDirection.ToServer, id: 0x0FDED863, signature: 0x26F91F3A);
        Add(typeof(UploadStoryPropSolidReq), MessageDirection.ToServer, id: 0x7928C7BC, signature: 0x879AC58D);
        Add(typeof(UploadCostumeSolidReq), MessageDirection.ToServer, id: 0x9F7B9FD2, signature: 0xF5E735C9);
        Add(typeof(UploadStashSolidReq), MessageDirection.ToServer, id: 0x80D69093, signature: 0x29ECD0ED);
        Add(typeof(StageStartedReqV3), MessageDirection.ToServer, id: 0x3879AD61, signature: 0xBE982790);
        Add(typeof(ItemUsedReq), MessageDirection.ToServer, id: 0x539FAFB3, signature: 0x9D5D3D13);
        // FinishStage creates only V3, but SyncReportModule still takes balances from a V2 reply,
        // so both need a row.
        Add(typeof(StagePlayResultReqV2), MessageDirection.ToServer, id: 0x4A20890C, signature: 0x1042AD70);
        Add(typeof(StagePlayResultReqV3), MessageDirection.ToServer, id: 0x4A0E96B7, signature: 0x201A8F5F);
        Add(typeof(StarUsedReq), MessageDirection.ToServer, id: 0xF143D169, signature: 0xA4E841A4);
        Add(typeof(CostumeBoughtReqV2), MessageDirection.ToServer, id: 0x20904BAC, signature: 0xA1676F3E);
        Add(typeof(StoryRewardedReq), MessageDirection.ToServer, id: 0xB2B2D9A9, signature: 0x9C5811DB);
        Add(typeof(EventRewardedReq), MessageDirection.ToServer, id: 0x9C798F2E, signature: 0xAC4DC34B);
        Add(typeof(AdRewardedReq), MessageDirection.ToServer, id: 0x7170C2FE, signature: 0xAEF84B1E);
        Add(typeof(PhotoStudioPlayedReq), MessageDirection.ToServer, id: 0xFB81279F, signature: 0x30D083FB);
        Add(typeof(AdWatchedReqV2), MessageDirection.ToServer, id: 0x69C82418, signature: 0x9DA57C9B);
        Add(typeof(AdWatchedReqV3), MessageDirection.ToServer, id: 0xB7F02DCF, signature: 0x36414AF1);
        Add(typeof(EventHappened), MessageDirection.ToServer, id: 0x4565F59F, signature: 0xC8D79C3B);
        Add(typeof(RegisterFriendsReq), MessageDirection.ToServer, id: 0xF299943A, signature: 0x1AFC0F1F);
        Add(typeof(FetchMailsReq), MessageDirection.ToServer, id: 0xEA7146A3, signature: 0x07BB3FF1);
        Add(typeof(TakeMailsReq), MessageDirection.ToServer, id: 0x69DBC607, signature: 0x1C3680A2);
        Add(typeof(SendHeartAskingMailsReq), MessageDirection.ToServer, id: 0x490F3FCC, signature: 0x7D254893);
        Add(typeof(SendHeartMailsReq), MessageDirection.ToServer, id: 0x234559DD, signature: 0x7D254893);
        Add(typeof(PreparePayReq), MessageDirection.ToServer, id: 0xC56CE6D5, signature: 0x963A2722);
        Add(typeof(PayReq), MessageDirection.ToServer, id: 0x7B8D36D9, signature: 0x2F79C5CA);
        Add(typeof(RestoredPayReq), MessageDirection.ToServer, id: 0xC29A0457, signature: 0x072313C8);
        Add(typeof(ReportPayFailReq), MessageDirection.ToServer, id: 0x6D20912F, signature: 0x16E907DA);
        Add(typeof(GetInAppPayAdditionalInfoReq), MessageDirection.ToServer, id: 0x17DDCBF4, signature: 0x9056BD93);
        Add(typeof(PurchaseReq), MessageDirection.ToServer, id: 0xF20DE6B9, signature: 0x527C0ACB);
        Add(typeof(PurchaseCostumeReq), MessageDirection.ToServer, id: 0x7D95FACD, signature: 0x3A2EFD27);
        Add(typeof(PurchaseBySeasonCoinReq), MessageDirection.ToServer, id: 0x36151D9F, signature: 0xD481FC06);
        Add(typeof(FirstDailyRewardReq), MessageDirection.ToServer, id: 0xE4ECD701, signature: 0xCA8B650D);
        Add(typeof(BasicDailyRewardReq), MessageDirection.ToServer, id: 0x874C82BD, signature: 0xD24C0469);
        // A signature of 0 is compared like any other: if the other end sends another number for
        // this id, the check fails and names the id.
        Add(typeof(CheckOfferwallReq), MessageDirection.ToServer, id: 0xEC956BAB, signature: 0x00000000);
        Add(typeof(ConsoleCommandReq), MessageDirection.ToServer, id: 0x91827E00, signature: 0xC30BBF85);
        // This row and the next share a signature, so the check would still pass if their ids were
        // swapped at one end.
        Add(typeof(DevAddItemReq), MessageDirection.ToServer, id: 0x65A52DB7, signature: 0xACF4AE75);
        Add(typeof(DevSetItemReq), MessageDirection.ToServer, id: 0x556EA423, signature: 0xACF4AE75);
        Add(typeof(DevSetStageReq), MessageDirection.ToServer, id: 0x2FF3BC85, signature: 0x900F1C54);
        Add(typeof(DevResetPlayRecordReq), MessageDirection.ToServer, id: 0xE6025F43, signature: 0x00000000);
        Add(typeof(DevSetAttendanceTimeReq), MessageDirection.ToServer, id: 0x30D04A18, signature: 0xEA614C3A);
        // The only row that isn't limited to one direction.
        Add(typeof(Echo), MessageDirection.Both, id: 0xAF241A77, signature: 0x558FA557);
    }

    public override string GameName => "Varnok";
    /// <summary>
    /// Not derived from the rows: it stays the same when they change, and CheckFieldSignatures
    /// doesn't read it.
    /// </summary>
    public override string Version => "0.100.01";
}
