import {AudioSessionManager} from '@/lib/audio/session'

export {closeLibrarySound, openLibrarySound} from '@/platform/library-sound'

/** The phone's sound as the library needs it. */
export const takeAudio = AudioSessionManager.configureForLibrary
