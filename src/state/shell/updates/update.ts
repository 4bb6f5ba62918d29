import {t} from '@lingui/core/macro'
import {IS_DEV, IS_INTERNAL, IS_TESTFLIGHT} from '@/env'
import {isNetworkError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {showAlert} from '@/platform/alert'
import {application} from '@/platform/application'
import {updateService as service} from '@/platform/updates'

/** Tells the service for which build, and from which channel, an update is wanted. */
export async function tellBuild(channel = IS_TESTFLIGHT ? 'testflight' : 'production') {
  await service.setParam('android-build-number', application.buildNumber)
  await service.setParam('channel', channel)
}

export const isPullRequest = (channel: string | undefined) =>
  channel?.startsWith('pull-request') ?? false

/** Fetches what there is. It takes over at the next start. */
export async function checkForUpdate() {
  try {
    await tellBuild()
    logger.debug('Checking for update...')
    if (await service.isAvailable()) {
      logger.debug('Attempting to fetch update...')
      await service.download()
    } else {
      logger.debug('No update available.')
    }
  } catch (e) {
    if (!isNetworkError(e)) logger.error('OTA Update Error', {safeMessage: String(e)})
  }
}

const logInternal = (e: unknown) =>
  logger.error('Internal OTA Update Error', {safeMessage: String(e)})

/** Relaunches the app onto an update. One that fails must not look as if nothing had been pressed. */
async function relaunch(prepare?: () => Promise<void>): Promise<boolean> {
  try {
    await prepare?.()
    await service.reload()
    return true
  } catch (e) {
    logInternal(e)
    showAlert(t`Update failed`, t`The app keeps its current version. Please try again later.`, [
      {text: t`OK`},
    ])
    return false
  }
}

/** Early builds ask at once whether to take over what there is. */
async function updateTestflight() {
  await tellBuild()
  if (!(await service.isAvailable())) return
  await service.download()
  showAlert(t`Update Available`, t`A new version of the app is available. Relaunch now?`, [
    {text: t`No`, style: 'cancel'},
    {text: t`Relaunch`, style: 'default', onPress: () => void relaunch()},
  ])
}

export async function checkTestflight() {
  try {
    await updateTestflight()
  } catch (e) {
    if (!isNetworkError(e)) logInternal(e)
  }
}

/** Points the app back at its own channel. */
export async function revertToEmbedded() {
  try {
    await updateTestflight()
  } catch (e) {
    logger.error('Internal OTA Update Error', {error: String(e)})
  }
}

/** Only our own people try what is not released: nobody else may point the app at another channel. */
const MAY_TRY = IS_INTERNAL || IS_DEV

/** Offers the deployment of a channel. Unless it is taken, the app goes on asking for its own channel. */
export async function tryDeployment(channel: string, allowed = MAY_TRY) {
  if (!allowed) throw new Error('Deployments can be tried in internal builds only')
  const giveUp = () => tellBuild().catch(logInternal)
  try {
    await tellBuild(channel)
    if (await service.isAvailable()) {
      const apply = async () => {
        if (!(await relaunch(service.download))) await giveUp()
      }
      showAlert(
        t`Deployment Available`,
        t`A deployment of ${channel} is available. Applying this deployment may result in a bricked installation, in which case you will need to reinstall the app and may lose local data. Are you sure you want to proceed?`,
        [
          {text: t`No`, style: 'cancel', onPress: () => void giveUp()},
          {text: t`Relaunch`, style: 'default', onPress: () => void apply()},
        ],
      )
      return
    }
  } catch (e) {
    await giveUp()
    throw e
  }
  await giveUp()
  showAlert(
    t`No Deployment Available`,
    t`No new deployments of ${channel} are currently available for your current native build.`,
  )
}
