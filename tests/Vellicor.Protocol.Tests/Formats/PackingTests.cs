using System.Buffers.Binary;
using System.Text;

namespace Vellicor.Protocol.Tests;

public class PackingTests
{
    [Theory]
    [InlineData("")]
    [InlineData("a")]
    [InlineData("기사 🐉\r\n{\"level\":1}")]
    public void A_packed_text_comes_back_whole(string text)
    {
        string packed = text.ToZip();
        Assert.Equal(Encoding.UTF8.GetByteCount(text), BinaryPrimitives.ReadInt32LittleEndian(Convert.FromBase64String(packed)));
        Assert.Equal(text, packed.ToUnZip());
        Assert.Equal(text, $" {packed.Insert(4, "\r\n\v\f\t")}\n".ToUnZip());
    }

    [Fact]
    public void The_packed_form_is_the_one_that_servers_know()
    {
        Assert.Equal("AAAAAA==", "".ToZip());
        byte[] packed = Convert.FromBase64String("abc".ToZip());
        Assert.Equal("0300000" + "01F8B0800000000000400", Convert.ToHexString(packed[..14]));
        Assert.Equal("abc", "AwAAAB+LCAAAAAAABABLTEoGAMJBJDUDAAAA".ToUnZip());
        Assert.Equal(packed, "abc".ToZipByte());
        Assert.Equal(packed[4..], "abc".ToCompress());
        Assert.Equal("기사 🐉", "기사 🐉".ToCompress().ToStringData());
        Assert.Equal("a???", Convert.ToBase64String("a기"u8).ToDecodeFromBase64());
    }

    [Theory]
    [InlineData(13, "기사단\0\0\0\0")]    // longer than the text: filled with zeros
    [InlineData(6, "기사")]               // shorter: cut
    public void The_length_in_front_decides(int length, string text) => Assert.Equal(text, WithLength("기사단".ToZip(), length).ToUnZip());

    [Theory]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void An_impossible_length_is_refused(int length) => Assert.Throws<FormatException>(() => WithLength("기사단".ToZip(), length).ToUnZip());

    [Theory]
    [InlineData("")]
    [InlineData("AAA=")]
    [InlineData("오류")]
    [InlineData("AwAAAGFiYw==")]
    public void A_text_that_is_not_packed_is_refused(string text) => Assert.Throws<FormatException>(text.ToUnZip);

    static string WithLength(string packed, int length)
    {
        byte[] bytes = Convert.FromBase64String(packed);
        BinaryPrimitives.WriteInt32LittleEndian(bytes, length);
        return Convert.ToBase64String(bytes);
    }
}
