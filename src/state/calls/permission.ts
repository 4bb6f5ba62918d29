import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {askForMicrophone} from '@/platform/audio'
import {requestCameraPermission} from '@/platform/camera'

/** Which permission a call lacks. It never stops a call because the question itself failed. */
export async function missingCallPermission(
  wantsVideo: boolean,
): Promise<'microphone' | 'camera' | null> {
  try {
    if ((await askForMicrophone()) !== 'granted') return 'microphone'
    if (wantsVideo && !(await requestCameraPermission())) return 'camera'
  } catch (error) {
    logger.warn('Call: permission pre-check failed, continuing', {safeMessage: messageOf(error)})
  }
  return null
}
