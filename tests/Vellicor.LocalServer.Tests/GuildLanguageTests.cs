namespace Vellicor.LocalServer.Tests;

/// <summary>A guild speaks the language that the player has chosen, whatever his system's language is.</summary>
public sealed class GuildLanguageTests : IDisposable
{
    readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public async Task A_guild_goes_on_in_the_language_to_which_the_player_changes()
    {
        int guildNo;
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, language: "EN"))
        {
            guildNo = await game.JoinOpenGuild();
            await ExpectGuildSpeaks("EN", game, lastChatNo: 0);
        }

        await using GameWithServer laterGame = await GameWithServer.StartAsync(folder.Path, language: "FR");
        int lastChatNo = (await laterGame.GetGuildChat(guildNo)).Max(line => line.chatNo);
        laterGame.Clock.Now += TimeSpan.FromHours(12);

        await ExpectGuildSpeaks("FR", laterGame, lastChatNo);
    }

    [Fact]
    public async Task What_the_player_has_written_for_his_guild_stays()
    {
        var texts = new RequestChangeGuildClass { guildWelcome = "Everybody is welcome!", guildMessage = "Please fight today." };
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, language: "EN"))
        {
            await game.CreateGuild();
            await game.Send(Api.ChangeGuild, texts);
        }

        await using GameWithServer laterGame = await GameWithServer.StartAsync(folder.Path, language: "FR");
        UserGuildInfo guild = await laterGame.GetGuild();

        Assert.Equal(texts.guildWelcome, guild.guildWelcome);
        Assert.Equal(texts.guildMessage, guild.guildMessage);
    }

    /// <param name="lastChatNo">The number of the last chat line that may be in another language.</param>
    static async Task ExpectGuildSpeaks(string language, GameWithServer game, int lastChatNo)
    {
        Phrasebook book = Phrasebook.GetForCountry(language);
        UserGuildInfo guild = await game.GetGuild();
        Assert.Contains(book["guild introduction"], dialogue => dialogue[0].Text == guild.guildWelcome);
        Assert.Contains(book["guild notice"], dialogue => dialogue[0].Text == guild.guildMessage);

        ChatInfo[] chat = await game.GetGuildChat(guild.guildNo, lastChatNo);
        HashSet<string> linesInLanguage = [.. book.Occasions.SelectMany(occasion => book[occasion]).SelectMany(dialogue => dialogue).Select(line => line.Text)];
        Assert.Contains(chat, line => linesInLanguage.Contains(line.message!));
    }
}
