/*
 * Checks the extension methods that pack a text into Base64 or bytes and unpack it again. The
 * packed form is the length of the text in UTF-8 bytes, as four little-endian bytes, and then a
 * gzip stream. Fixed texts and bytes pin this form down, and ReplaceLength forges the length to
 * show how unpacking depends on it.
 */
using System.Buffers.Binary;

namespace Vellicor.Protocol.Tests;

public class PackingTests
{
    [Theory]
    [InlineData("")]
    [InlineData("a")]
    [InlineData("기사 🐉\r\n{\"level\":1}")]
    public void A_packed_text_can_be_unpacked(string text) => Assert.Equal(text, text.ToZip().ToUnZip());

    [Fact]
    public void Blanks_and_line_breaks_that_a_server_adds_dont_matter()
    {
        string packed = "기사".ToZip();

        // Convert.FromBase64String skips blanks, tabs, \r and \n by itself, but not \v and \f,
        // which unpacking has to remove.
        string packedWithBlanks = $" {packed.Insert(4, "\r\n\v\f\t")}\n";

        Assert.Equal("기사", packedWithBlanks.ToUnZip());
    }

    /// <summary>Existing saves and servers rely on the exact bytes: the length of the text, and then the packed text.</summary>
    [Fact]
    public void A_packed_text_always_begins_with_its_length_and_the_same_header()
    {
        const string lengthOfText = "03000000";
        const string gzipHeader = "1F8B0800000000000400";

        byte[] packed = Convert.FromBase64String("abc".ToZip());

        // Four bytes of length and ten of header make 14.
        Assert.Equal(lengthOfText + gzipHeader, Convert.ToHexString(packed[..14]));
    }

    [Fact]
    public void An_empty_text_is_packed_as_its_length_alone() => Assert.Equal("AAAAAA==", "".ToZip());

    [Fact]
    public void A_text_that_an_earlier_version_has_packed_can_be_unpacked() =>
        Assert.Equal("abc", "AwAAAB+LCAAAAAAABABLTEoGAMJBJDUDAAAA".ToUnZip());

    /// <summary>A packed text usually is a text itself. It begins with four bytes that contain the length.</summary>
    [Fact]
    public void A_text_can_also_be_packed_into_bytes_with_or_without_its_length()
    {
        byte[] packed = Convert.FromBase64String("abc".ToZip());

        Assert.Equal(packed, "abc".ToZipByte());
        Assert.Equal(packed[4..], "abc".ToCompress());
    }

    [Fact]
    public void Bytes_that_were_packed_without_the_length_can_be_unpacked() => Assert.Equal("기사 🐉", "기사 🐉".ToCompress().ToStringData());

    /// <summary>
    /// The Korean letter takes three bytes in UTF-8, and each of them becomes a question mark of
    /// its own.
    /// </summary>
    [Fact]
    public void Letters_that_plain_Base64_cant_contain_become_question_marks() =>
        Assert.Equal("a???", Convert.ToBase64String("a기"u8).ToDecodeFromBase64());

    /// <summary>The text itself has nine bytes.</summary>
    [Theory]
    [InlineData(13, "기사단\0\0\0\0")]
    [InlineData(6, "기사")]
    public void The_length_before_the_text_decides_how_much_is_read(int length, string expectedText) =>
        Assert.Equal(expectedText, ReplaceLength("기사단".ToZip(), length).ToUnZip());

    [Theory]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void An_impossible_length_is_refused(int length) =>
        Assert.Throws<FormatException>(() => ReplaceLength("기사단".ToZip(), length).ToUnZip());

    /// <summary>
    /// Even an empty text is packed with its length, so nothing at all is no packed text.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("AAA=")]
    [InlineData("오류")]
    [InlineData("AwAAAGFiYw==")]
    public void A_text_that_is_not_packed_is_refused(string text) => Assert.Throws<FormatException>(text.ToUnZip);

    /// <summary>
    /// Overwrites the first four bytes and leaves the gzip stream as it is. With 13 instead of 9,
    /// unpacking fills up with four zero characters; with 6 it stops after two letters of three
    /// bytes each.
    /// </summary>
    static string ReplaceLength(string packed, int length)
    {
        byte[] bytes = Convert.FromBase64String(packed);
        BinaryPrimitives.WriteInt32LittleEndian(bytes, length);
        return Convert.ToBase64String(bytes);
    }
}
