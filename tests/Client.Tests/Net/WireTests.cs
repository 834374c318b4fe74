/*
 * Fixes how records and JSON turn into each other: which loose forms of a value are accepted,
 * which single form is written, what is escaped and what fails. The cases write single quotes for
 * double ones; Read swaps them before parsing, and the first test swaps them back in the output.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Brelta.Client.Tests.Net;

public sealed class WireTests
{
    /// <summary>
    /// The defaults 7 and [1] differ from those of their types, so a case can tell a member that
    /// was left alone from one that was set to zero or emptied.
    /// </summary>
    public sealed class Sample
    {
        public string? name;
        public int count = 7;

        [Alias("is_open")]
        public bool isOpen;

        public MemberStatus role;
        public List<int> ids = [1];
        public Dictionary<int, int>? gifts;

        [JsonConverter(typeof(FlexibleNullableBoolConverter))]
        public bool? foreign;

        public int Twice => count * 2;
    }

    static Sample Read(string text) => Wire.Read<Sample>(text.Replace('\'', '"'))!;

    /// <summary>
    /// The first case expects the whole record, which also shows that Twice is not written; the
    /// others expect a fragment. Of two names for one member the later wins: is_open true, then
    /// isOpen false, gives false. A null leaves ids at [1], whereas an empty object empties it.
    /// </summary>
    [Theory]
    [InlineData("{'unknown':[{}]}", "{'name':null,'count':7,'isOpen':false,'role':0,'ids':[1],'gifts':null,'foreign':null}")]
    [InlineData("{'NAME':'سارا'}", "{'name':'سارا',")]
    [InlineData("{'name':12,'count':'3','isOpen':'TRUE'}", "{'name':'12','count':3,'isOpen':true,")]
    [InlineData("{'count':4.0,'isOpen':false,'is_open':1}", "'count':4,'isOpen':true,'role'")]
    [InlineData("{'is_open':true,'isOpen':false,'role':'member'}", "'isOpen':false,'role':2,")]
    [InlineData("{'role':1,'ids':[4,7],'gifts':{'3':2}}", "'role':1,'ids':[4,7],'gifts':{'3':2},")]
    [InlineData("{'ids':{},'gifts':[],'foreign':true}", "'ids':[],'gifts':{},'foreign':true")]
    [InlineData("{'ids':null,'name':null,'foreign':' Yes '}", "'ids':[1],'gifts':null,'foreign':true")]
    [InlineData("{'foreign':0.0}", "'foreign':false")]
    [InlineData("{'foreign':'2'}", "'foreign':null")]
    public void ARecordIsReadInEveryFormAndWrittenInOne(string text, string written) =>
        Assert.Contains(written, Wire.Write(Read(text)).Replace('"', '\''));

    [Fact]
    public void OnlyWhatJsonCantHoldIsEscaped()
    {
        // Half of a surrogate pair has no valid encoding, so it comes out as U+FFFD and stays so
        // when read back.
        const string Text = "سلام\u200c 😀 <b>&\u00a0\u2028\ue000";
        var written = Wire.Write(new JsonObject { [Text] = Text + "\"\\\n\u0001\ud83d" });
        Assert.Equal($$"""{"{{Text}}":"{{Text}}\"\\\n\u0001{{"\ufffd"}}"}""", written);
        Assert.Equal(Text + "\"\\\n\u0001\ufffd", (string?)Wire.TryParse(written)![Text]);
    }

    /// <summary>
    /// 3000000000 is above the largest int, 2147483647, and an object passes for a list only when
    /// it is empty.
    /// </summary>
    [Theory]
    [InlineData("{'count':null}")]
    [InlineData("{'isOpen':null}")]
    [InlineData("{'count':'many'}")]
    [InlineData("{'count':3000000000}")]
    [InlineData("{'name':{}}")]
    [InlineData("{'ids':{'a':1}}")]
    [InlineData("{'role':'king'}")]
    [InlineData("{'count':")]
    public void WhatIsNoSuchRecordFails(string text) => Assert.ThrowsAny<JsonException>(() => Read(text));
}
