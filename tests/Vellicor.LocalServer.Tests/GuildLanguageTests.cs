/*
 * Checks that a guild's own texts and its chat follow the language the player chooses, while texts
 * he has written himself stay as they are. The tests run two servers one after the other on the
 * same folder, the first in English and the second in French, so that the second finds the guild
 * of the first. The first server has to be closed before the second starts. GetLines and
 * GetAllLines supply the sentences of the Phrasebook against which the answers are compared.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>A guild speaks the language that the player has chosen, whatever his system's language is.</summary>
public sealed class GuildLanguageTests : IDisposable
{
    /// <summary>
    /// Carries the saved state from one server to the next. xUnit creates a new instance of the
    /// class for each test, so no two tests share a folder.
    /// </summary>
    readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public async Task When_the_player_changes_his_language_his_guild_introduces_itself_in_the_new_one()
    {
        // The server in this method is disposed before it returns, so the folder is free for the
        // next one.
        await JoinGuildThatSpeaksEnglish();

        await using GameWithServer game = await GameWithServer.StartAsync(folder.Path, language: "FR");
        UserGuildInfo guild = await game.GetGuild();

        Assert.Contains(guild.guildWelcome, GetLines("FR", "guild introduction"));
        Assert.Contains(guild.guildMessage, GetLines("FR", "guild notice"));
    }

    [Fact]
    public async Task When_the_player_changes_his_language_the_members_of_his_guild_chat_in_the_new_one()
    {
        int guildNo = await JoinGuildThatSpeaksEnglish();

        await using GameWithServer game = await GameWithServer.StartAsync(folder.Path, language: "FR");
        // The number of the last line from before the change. Only later lines are fetched below,
        // so old ones can't be mistaken for new ones. Max needs at least one line, which
        // JoinGuildThatSpeaksEnglish has made sure of.
        int lastOldLine = (await game.GetGuildChat(guildNo)).Max(line => line.chatNo);
        game.Clock.Now += TimeSpan.FromHours(12);
        ChatInfo[] newLines = await game.GetGuildChat(guildNo, lastOldLine);

        // One French line is enough, because other lines may contain something that isn't in the
        // Phrasebook word for word.
        Assert.Contains(newLines, line => GetAllLines("FR").Contains(line.message!));
    }

    [Fact]
    public async Task What_the_player_has_written_for_his_guild_stays_when_he_changes_his_language()
    {
        var texts = new RequestChangeGuildClass { guildWelcome = "Everybody is welcome!", guildMessage = "Please fight today." };
        // The block closes the first server before the second opens the same folder.
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, language: "EN"))
        {
            await game.CreateGuild();
            await game.Send(Api.ChangeGuild, texts);
        }

        await using GameWithServer laterGame = await GameWithServer.StartAsync(folder.Path, language: "FR");
        UserGuildInfo guild = await laterGame.GetGuild();

        Assert.Equal("Everybody is welcome!", guild.guildWelcome);
        Assert.Equal("Please fight today.", guild.guildMessage);
    }

    /// <returns>The number of the guild.</returns>
    async Task<int> JoinGuildThatSpeaksEnglish()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, language: "EN");
        int guildNo = await game.JoinOpenGuild();
        UserGuildInfo guild = await game.GetGuild();
        // Proves that the guild did speak English at first. Without these checks, a guild that had
        // been French from the start would pass the tests too.
        Assert.Contains(guild.guildWelcome, GetLines("EN", "guild introduction"));
        Assert.Contains(guild.guildMessage, GetLines("EN", "guild notice"));
        Assert.Contains(await game.GetGuildChat(guildNo), line => GetAllLines("EN").Contains(line.message!));
        return guildNo;
    }

    /// <summary>
    /// An occasion has several dialogues with several lines each; they are flattened to plain
    /// texts, whoever speaks them.
    /// </summary>
    static IEnumerable<string> GetLines(string language, string occasion) =>
        Phrasebook.GetForCountry(language)[occasion].SelectMany(dialogue => dialogue).Select(line => line.Text);

    static HashSet<string> GetAllLines(string language) =>
        [.. Phrasebook.GetForCountry(language).Occasions.SelectMany(occasion => GetLines(language, occasion))];
}
