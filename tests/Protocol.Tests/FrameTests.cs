/*
 * Checks how Frame cuts a byte stream into frames and builds them, where its size limit lies, and
 * which bytes the messages become. TryCut takes one frame off the front of the sequence passed by
 * ref and returns false when no whole one is left, so callers loop until then. Chunks imitates a
 * stream that arrived in two pieces, and Head makes a head alone, with a length that no body has
 * to match.
 */
using System.Buffers;
using Google.Protobuf;

namespace Qingshi.Protocol.Tests;

public class FrameTests
{
    [Fact]
    public void Frames_come_out_whole_and_in_order_wherever_the_stream_is_cut()
    {
        var stream = (byte[])[
            .. Frame.Build(MsgId.CCMD_KEEP_ALIVE),
            .. Frame.Build(MsgId.SCMD_ROLE_ITEMS, new Item { ItemID = 1001, ItemNum = 5 }, subId: -1, param1: 7, param2: -2),
            .. Frame.Build(MsgId.SCMD_SERVER_TIME, new Msg.ServerTime { Servertime = 300 })];

        // Both ends are included, so either piece may be empty, and the cut falls inside heads and
        // bodies as well as between frames.
        for (int cut = 0; cut <= stream.Length; cut++)
        {
            var received = Chunks(stream[..cut], stream[cut..]);
            var frames = new List<Frame>();
            while (Frame.TryCut(ref received, out var frame)) frames.Add(frame);

            Assert.Equal([MsgId.CCMD_KEEP_ALIVE, MsgId.SCMD_ROLE_ITEMS, MsgId.SCMD_SERVER_TIME], frames.Select(f => f.Head.cmd_id));
            Assert.Null(frames[0].Body);
            // Negative arguments travel as unsigned numbers: -1 becomes uint.MaxValue and -2 one
            // less. The last value, 5, is the length of the body.
            Assert.Equal(new MsgHead(MsgId.SCMD_ROLE_ITEMS, uint.MaxValue, 7, uint.MaxValue - 1, 5), frames[1].Head);
            // 08 opens field 1, and E9 07 is 105 + 7 * 128 = 1001; 10 opens field 2, with 5.
            Assert.Equal("08E9071005", Convert.ToHexString(frames[1].Body!));
            Assert.Equal(300, Msg.ServerTime.Parser.ParseFrom(frames[2].Body).Servertime);
            Assert.True(received.IsEmpty);

            // Only the bytes before the cut have arrived. What stays uncut must be shorter than
            // the longest frame here, a head and 5 bytes, or a whole frame was left lying.
            var part = new ReadOnlySequence<byte>(stream, 0, cut);
            while (Frame.TryCut(ref part, out _)) { }
            Assert.True(part.Length < MsgHead.Size + 5);
        }
    }

    [Fact]
    public void A_frame_of_one_mebibyte_passes_and_one_byte_more_does_not()
    {
        var largest = new byte[Frame.MaxSize];
        // The limit counts head and body together, so the largest body is smaller by the size of a
        // head.
        Head(Frame.MaxSize - MsgHead.Size).CopyTo(largest, 0);
        var received = new ReadOnlySequence<byte>(largest);
        Assert.True(Frame.TryCut(ref received, out var frame));
        Assert.Equal(Frame.MaxSize - MsgHead.Size, frame.Body!.Length);

        // The second length would wrap round to a small number if the head's size were added in 32
        // bits.
        foreach (uint length in new[] { Frame.MaxSize - MsgHead.Size + 1u, uint.MaxValue })
        {
            Assert.Throws<InvalidDataException>(() =>
            {
                // Only the head has arrived: a length over the limit must be refused without
                // waiting for the body.
                var bytes = new ReadOnlySequence<byte>(Head(length));
                Frame.TryCut(ref bytes, out _);
            });
        }
        Assert.Throws<ArgumentException>(() =>
            Frame.Build(MsgId.CCMD_PUSHERROR_TOSERVER, new PushError { Error = new string('x', Frame.MaxSize) }));
    }

    [Fact]
    public void Module_numbers_are_the_second_byte_and_every_command_has_a_known_module()
    {
        Assert.Equal((byte)ModuleId.MODULE_BATTLE, MsgId.SCMD_ROB_PROTECT.Module());
        // A new command whose second byte isn't listed in ModuleId fails here.
        Assert.All(Enum.GetValues<MsgId>(), id => Assert.True(Enum.IsDefined((ModuleId)id.Module())));
    }

    /// <summary>Bodies as other builds of the game write them: a renumbered or retyped field shows here.</summary>
    [Fact]
    public void Messages_keep_their_wire_form()
    {
        (IMessage Message, string Bytes)[] cases =
        [
            (new Msg.StubMsg { Poss = { 11, 12 } }, "32020B0C"),
            (new Msg.HeroMsg { RelationInfo = { 7 }, Fighting = 300 }, "82010107 8801AC02"),
            (new Msg.EquipMsg { EquipID = 2, Ul = 1 }, "08021801"),
            (new Msg.ComposeTotem { Ul = 9, Swallow = { 5, 300 } }, "08091203 05AC02"),
            (new ShopItemMsg { Currency = 2001, Id = 7, Price = 50, Locationid = 3 }, "10D10F180720322803"),
            (new Msg.recordMapParam { MapId = 5, Fog = { 1, 2, 3, 0.5f }, SoundId = 7 }, "080512100000803F00000040000040400000003F1807"),
            (new Msg.WarState { City = { 4, 4, 1 }, Fight = { true, false } }, "12030404011A020100"),
            (new Msg.CorpsRobRecord { VictoryId = -1 }, "48FFFFFFFFFFFFFFFFFF01"),
        ];
        // Spaces in the expected bytes only part the fields for the reader. In HeroMsg, 8201 is
        // the tag of field 16, 01 its length and 07 the value; 8801 is field 17, and AC02 is 44 +
        // 2 * 128 = 300. A negative int32 such as VictoryId takes ten bytes.
        Assert.All(cases, c => Assert.Equal(c.Bytes.Replace(" ", ""), Convert.ToHexString(c.Message.ToByteArray())));
    }

    static byte[] Head(uint length)
    {
        var bytes = new byte[MsgHead.Size];
        new MsgHead(MsgId.CCMD_PUSHERROR_TOSERVER, 0, 0, 0, length).Write(bytes);
        return bytes;
    }

    /// <summary>
    /// The end of the sequence is given as a place within the last chunk, hence second.Length and
    /// not the sum of both.
    /// </summary>
    static ReadOnlySequence<byte> Chunks(byte[] first, byte[] second)
    {
        var start = new Chunk(first);
        var end = start.Append(second);
        return new(start, 0, end, second.Length);
    }

    sealed class Chunk : ReadOnlySequenceSegment<byte>
    {
        public Chunk(byte[] bytes) => Memory = bytes;

        public Chunk Append(byte[] bytes)
        {
            // RunningIndex is the number of bytes before a chunk; the sequence computes its length
            // and slices from it.
            var next = new Chunk(bytes) { RunningIndex = RunningIndex + Memory.Length };
            Next = next;
            return next;
        }
    }
}
