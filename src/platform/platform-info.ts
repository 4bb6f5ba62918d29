import {isReducedMotion} from './accessibility'
import {digestFile} from './file-digest'

export enum AudioCategory {
  Ambient = 'AVAudioSessionCategoryAmbient',
  Playback = 'AVAudioSessionCategoryPlayback',
  _SoloAmbient = 'AVAudioSessionCategorySoloAmbient',
  _Record = 'AVAudioSessionCategoryRecord',
  _PlayAndRecord = 'AVAudioSessionCategoryPlayAndRecord',
  _MultiRoute = 'AVAudioSessionCategoryMultiRoute',
}

export const PlatformInfo = {
  getIsReducedMotionEnabled: isReducedMotion,
  /** Android mixes audio by itself and has no session to set. */
  setAudioCategory(_category: AudioCategory) {},
  setAudioActive(_active: boolean) {},
  sha256File: digestFile,
  /** Not offered: on Android the whole app is kept out of backups. */
  setExcludedFromBackup: undefined as ((path: string) => void) | undefined,
}
