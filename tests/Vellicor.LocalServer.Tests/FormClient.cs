using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>Sends forms to the page of a main server, in the same packed form as the game. They can contain anything.</summary>
/// <param name="send">Sends a request to the server, and returns its answer.</param>
/// <param name="page">The address of the page.</param>
sealed class FormClient(Func<ServerRequest, Task<ServerAnswer>> send, string page)
{
    /// <summary>Sends a save that consists of a player record and heroes.</summary>
    /// <param name="goods">The purchases and claims whose goods the save contains.</param>
    /// <param name="server">The server of the account within the main server.</param>
    public Task<ServerAnswer> Save(UserSaveDataOrgClass player, string heroes = "[]", SavedGoodsClass? goods = null, int server = 0)
    {
        var save = new SaveDataClass();
        foreach (var part in typeof(SaveDataClass).GetFields())
            part.SetValue(save, "");
        save._userSaveData = Json.Write(player);
        save._userCharacterData = heroes;
        save._restorePurchaseData = goods is null ? "" : Json.Write(goods);
        return Send([.. GetFields(Api.SaveUserData, save.ToJson(), server), ("UserNo", $"{player.no}")]);
    }

    /// <summary>Loads the player record of the first account, or creates the account.</summary>
    public async Task<UserSaveDataOrgClass> Load()
    {
        var save = await Get<SaveDataClass>(Api.LoadUserData);
        return Json.Read<UserSaveDataOrgClass>(save._userSaveData!);
    }

    /// <summary>The answer to a request of the first account that has to succeed.</summary>
    /// <param name="data">The record that belongs to the mode, in JSON.</param>
    public async Task<T> Get<T>(Api mode, string data = "{}") where T : notnull => Json.Read<T>((await GetText(mode, data)).ToUnZip());

    /// <summary>The text of the answer to a request that has to succeed.</summary>
    public async Task<string> GetText(Api mode, string data = "{}")
    {
        var (status, text) = await Send(GetFields(mode, data));
        Assert.Equal(HttpStatusCode.OK, status);
        return text;
    }

    public Task<ServerAnswer> Send(params (string Name, string Value)[] fields) => Send(fields, idempotencyKey: null);

    /// <summary>Sends a request with a key by which the server knows it if it comes again.</summary>
    public Task<ServerAnswer> SendWithKey(string idempotencyKey, Api mode, string data = "{}") => Send(GetFields(mode, data), idempotencyKey);

    Task<ServerAnswer> Send((string Name, string Value)[] fields, string? idempotencyKey)
    {
        KeyValuePair<string, string>[] form = [.. fields.Select(field => KeyValuePair.Create(field.Name, field.Value.ToZip()))];
        return send(new ServerRequest(new Uri(page), form, idempotencyKey));
    }

    static (string, string)[] GetFields(Api mode, string data, int server = 0) =>
        [("Mode", $"{(int)mode}"), ("Server", $"{server}"), ("Slot", "0"), ("Data", data)];
}
