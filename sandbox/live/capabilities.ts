const FEEDBACK = [
  {type: 'nack', parameter: 'pli'},
  {type: 'ccm', parameter: 'fir'},
  {type: 'goog-remb', parameter: ''},
]

export const CODECS = {
  audio: {
    kind: 'audio',
    mimeType: 'audio/opus',
    preferredPayloadType: 100,
    clockRate: 48_000,
    channels: 2,
    parameters: {},
    rtcpFeedback: [],
  },
  video: {
    kind: 'video',
    mimeType: 'video/VP8',
    preferredPayloadType: 101,
    clockRate: 90_000,
    parameters: {},
    rtcpFeedback: FEEDBACK,
  },
}

export type Kind = keyof typeof CODECS

const MID = 'urn:ietf:params:rtp-hdrext:sdes:mid'
export const LAYER = 'urn:ietf:params:rtp-hdrext:sdes:rtp-stream-id'

const extension = (kind: Kind, uri: string, preferredId: number, direction: string) => ({
  kind,
  uri,
  preferredId,
  direction,
  preferredEncrypt: false,
})

/** What the media server understands. */
export const CAPABILITIES = {
  codecs: [CODECS.audio, CODECS.video],
  headerExtensions: [
    extension('audio', MID, 1, 'sendrecv'),
    extension('video', MID, 1, 'sendrecv'),
    extension('video', LAYER, 2, 'recvonly'),
  ],
}
