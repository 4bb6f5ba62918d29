import {VIDEO_MAX_SIZE} from '@/lib/videos/limits'

export const LONGEST_VOICE_SECONDS = 5 * 60

/** A slip of the finger is no message. */
export const SHORTEST_VOICE_SECONDS = 1

export const MAX_GROUP_MEMBERS = 512

export const LONGEST_GROUP_NAME = 100

export const LONGEST_GROUP_DESCRIPTION = 500

export const LONGEST_CHANNEL_NAME = 60

/** In bytes. What is larger is refused before anything is sent. */
export const CHAT_UPLOAD_LIMITS = {image: 20_000_000, video: VIDEO_MAX_SIZE}

/** Emojis that one person can put on one message. */
export const EMOJI_REACTION_LIMIT = 5

/** Of one message, in graphemes. The network's chat has its own limit. */
export const LONGEST_MESSAGE = {own: 5000, network: 1000}
