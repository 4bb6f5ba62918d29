/*
 * Shows a starter pack's short link as a QR code in a dialog and lets the picture be shared or
 * saved. The code component is loaded lazily behind a spinner, and its ref gives the capture that
 * both actions start from. Both run through the same `once`, whose busy flag turns the two buttons
 * off together. A share or a save is counted after it has gone through, not when the button is
 * pressed.
 */
import {useLingui} from '@lingui/react/macro'
import {Suspense, useRef} from 'react'
import {View} from 'react-native'
import type {StarterPack, StarterPackView} from '@/atproto/lexicon/graph'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {FloppyDisk_Stroke2_Corner0_Rounded as FloppyDisk} from '@/components/icons/FloppyDisk'
import {Loader} from '@/components/Loader/Loader'
import {late} from '@/components/late'
import {useMaySaveImages} from '@/components/media/save-images'
import type {QrCodeHandle} from '@/components/QrCode/QrCode'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {makeStarterPackLink} from '@/lib/links/makers'
import {addToPhotoLibrary} from '@/platform/photo-library'
import {shareFile} from '@/platform/share-file'
import {useAnalytics} from '@/state/analytics/analytics'
import {useShortLink} from '@/state/starter-packs/queries/short-links'
import {Act} from './Act'

const QrCode = late(() => import('@/components/QrCode/QrCode'), 'QrCode')

interface Props {
  control: Dialog.DialogControl
  starterPack: StarterPackView
}

/** The pack's link as a code, to be scanned from this phone, printed or sent. */
export function QrCodeDialog({control, starterPack}: Props) {
  return (
    <Dialog.Outer control={control} testID="qrCodeDialog" nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Inner starterPack={starterPack} />
    </Dialog.Outer>
  )
}

function Inner({starterPack}: Pick<Props, 'starterPack'>) {
  const {t} = useLingui()
  const {metric, logger} = useAnalytics()
  const {close} = Dialog.useDialogContext()
  const {isBusy, once} = useOnce()
  const maySave = useMaySaveImages()
  const code = useRef<QrCodeHandle>(null)
  const {name} = starterPack.record as StarterPack
  const link = useShortLink(makeStarterPackLink(starterPack))
  // Both buttons report the same metric, and qrShareType alone tells them apart.
  const count = (qrShareType: 'save' | 'share') =>
    metric('starterPack:share', {starterPack: starterPack.uri, shareType: 'qrcode', qrShareType})

  const capture = async () => {
    const path = (await code.current?.capture()) ?? ''
    return path.startsWith('/') ? `file://${path}` : path
  }
  const save = async () => {
    // A refusal ends the save here: nothing is captured or counted, and the dialog stays open.
    if (!(await maySave())) return
    try {
      await addToPhotoLibrary(await capture())
    } catch (error) {
      Toast.showError(error, t`The QR code could not be saved`)
      // Returning here keeps a failed save out of the count and leaves the dialog open, so that
      // Save can be pressed again.
      return logger.error('Failed to save QR code', {safeMessage: error})
    }
    count('save')
    Toast.show(t`QR code saved`)
    close()
  }
  const share = async () => {
    // The picture has to be taken before closing, because the code is drawn inside this dialog.
    const file = await capture()
    // Sharing is handed to close as its callback and is not awaited, so the busy flag does not
    // cover the time that the share takes.
    close(
      () => void shareFile(file, {mimeType: 'image/png', title: name}).then(() => count('share')),
    )
  }
  return (
    <Dialog.ScrollableInner label={t`QR code`}>
      <View style={[a.align_center, a.gap_xl]}>
        <Suspense fallback={<Loading />}>
          <QrCode ref={code} link={link} title={name} />
        </Suspense>
        <View style={[a.w_full, a.gap_sm]}>
          <Act
            icon={Share}
            label={t`Share`}
            color="primary"
            disabled={isBusy}
            onPress={() => once(share)}
          />
          <Act icon={FloppyDisk} label={t`Save`} disabled={isBusy} onPress={() => once(save)} />
        </View>
      </View>
    </Dialog.ScrollableInner>
  )
}

const Loading = () => (
  <View style={[a.align_center, a.justify_center, {minHeight: 400}]}>
    <Loader size="xl" />
  </View>
)
