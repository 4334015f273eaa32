using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>Posts packed forms to a game page, good and bad ones.</summary>
sealed class Forms(string page) : IDisposable
{
    readonly HttpClient browser = new();

    /// <summary>Uploads a save with this player in it, as the game does.</summary>
    public Task<(HttpStatusCode Status, string Text)> Save(UserSaveDataOrgClass player, string heroes = "[]")
    {
        var save = new SaveDataClass();
        foreach (var part in typeof(SaveDataClass).GetFields())
            part.SetValue(save, "[]");
        (save._userSaveData, save._userCharacterData) = (Json.Write(player), heroes);
        return Post(("Mode", "6"), ("Server", "0"), ("Slot", "0"), ("UserNo", $"{player.no}"), ("Data", save.ToJson()));
    }

    public async Task<UserSaveDataOrgClass> Load()
    {
        var (_, text) = await Post(("Mode", "5"), ("Request", ""), ("Server", "0"), ("Slot", "0"), ("Data", "{}"));
        return Json.Read<UserSaveDataOrgClass>(Json.Read<SaveDataClass>(text.ToUnZip())._userSaveData!);
    }

    public async Task<(HttpStatusCode Status, string Text)> Post(params (string Name, string Value)[] fields)
    {
        using var form = new FormUrlEncodedContent(fields.Select(field => new KeyValuePair<string, string>(field.Name, field.Value.ToZip())));
        using HttpResponseMessage answer = await browser.PostAsync(new Uri(page), form);
        return (answer.StatusCode, await answer.Content.ReadAsStringAsync());
    }

    public void Dispose() => browser.Dispose();
}
