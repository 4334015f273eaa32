namespace Roveru77;

public class RequestGuildListClass : iJsonRecord
{
    public string? search;
    public eSupportLanguage language;
}
