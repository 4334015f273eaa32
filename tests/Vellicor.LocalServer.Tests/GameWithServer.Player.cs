namespace Vellicor.LocalServer.Tests;

/// <summary>What the player does and finds, in a word each.</summary>
sealed partial class GameWithServer
{
    /// <summary>The number of the first account of a world, which most tests play with.</summary>
    public const int PlayerNo = 1;

    /// <summary>Saves the player on this stage. It also counts as the highest one that he has cleared.</summary>
    public async Task SaveStage(int stage)
    {
        UserSaveDataOrgClass player = await Load();
        player.maxStageLevel = player.realMaxStageLevel = stage;
        Assert.Equal("OK", (await Save(player)).Text);
    }

    /// <summary>Loads the game, as at its start.</summary>
    /// <returns>The stage on which the player was when he saved.</returns>
    public async Task<int> LoadStage() => (await Load()).maxStageLevel;

    /// <summary>Tells the server that the player has cleared a stage, so that others can talk about it.</summary>
    public Task ReportClearedStage(int stage) =>
        Send(Api.SendEventInfo, new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = stage });

    /// <summary>Claims the gift that the player can get every few hours.</summary>
    /// <returns>Whether it was ready.</returns>
    public async Task<bool> TryClaimGift() => (await Request(Api.RequestCheckCanGetGift)).Result == eServerResult.OK;

    /// <summary>Writes a line in a chat channel of the community.</summary>
    public Task WriteInChat(string text, string channel) => Send(Api.SendChatMessage, new SendChatMessageInfoClass { language = channel, message = text });

    /// <summary>Writes a line in the chat of the player's guild.</summary>
    public Task WriteInGuildChat(int guildNo, string text) =>
        Send(Api.RequestGuildChatSend, new RequestGuildChatSendClass { guildNo = guildNo, message = text });
}
