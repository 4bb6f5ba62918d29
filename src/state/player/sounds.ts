import {AudioSessionManager} from '@/lib/player/session'

export {closeLibrarySound, openLibrarySound} from '@/platform/library-sound'

/** The phone's sound as the library needs it. */
export const takeAudio = AudioSessionManager.configureForLibrary
