/*
 * Offers three ways to pass a starter pack on: sharing its short link, showing that link as a QR
 * code, and saving its card as a picture. The outer component holds two dialogs side by side and
 * owns the control of the second, while the inner one draws the content and calls back when the
 * code is asked for. The first dialog is closed with the opening of the second as its callback, so
 * the QR dialog has to stay a sibling and not a child of the one being closed.
 */
import {useLingui} from '@lingui/react/macro'
import {Suspense} from 'react'
import {View} from 'react-native'
import type {StarterPack, StarterPackView} from '@/atproto/lexicon/graph'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {ChainLink_Stroke2_Corner0_Rounded as ChainLink} from '@/components/icons/ChainLink'
import {Download_Stroke2_Corner0_Rounded as Download} from '@/components/icons/Download'
import {QrCode_Stroke2_Corner0_Rounded as QrCodeIcon} from '@/components/icons/QrCode'
import {Loader} from '@/components/Loader/Loader'
import {late} from '@/components/late'
import {FadingImage} from '@/components/media/FadingImage'
import {useSaveImageToMediaLibrary} from '@/components/media/save-images'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {CARD_ASPECT_RATIO} from '@/components/theme/atoms'
import {makeStarterPackLink} from '@/lib/links/makers'
import {shareUrl} from '@/lib/links/share'
import {getStarterPackOgCard} from '@/lib/links/starter-pack'
import {useShortLink} from '@/state/starter-packs/queries/short-links'
import {Act} from './Act'

/**
 * Loaded apart from this dialog. Its own Suspense below has no fallback and shows nothing in the
 * meantime; without that boundary the wait would reach one further up and could hide the share
 * dialog too.
 */
const QrCodeDialog = late(() => import('./QrCodeDialog'), 'QrCodeDialog')

interface Props {
  control: Dialog.DialogControl
  starterPack: StarterPackView
}

/** Sends the pack's link, shows it as a code, and saves its card. */
export function ShareDialog(props: Props) {
  // This control exists before the dialog that it opens has been loaded, which is what loadsLater
  // is for.
  const code = Dialog.useDialogControl({loadsLater: true})
  return (
    <>
      <Dialog.Outer
        control={props.control}
        testID="shareStarterPackDialog"
        nativeOptions={{preventExpansion: true}}
      >
        <Dialog.Handle />
        <ShareInner {...props} onShowCode={() => props.control.close(code.open)} />
      </Dialog.Outer>
      <Suspense>
        <QrCodeDialog control={code} starterPack={props.starterPack} />
      </Suspense>
    </>
  )
}

function ShareInner({starterPack, onShowCode}: Props & {onShowCode: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {name} = starterPack.record as StarterPack
  // Built in the same way as in the QR dialog, so the shared link and the scanned code stand for
  // the same pack.
  const link = useShortLink(makeStarterPackLink(starterPack))
  const save = useSaveImageToMediaLibrary()
  // Covers the saving of the picture only. Meanwhile that button is off and shows a loader, but
  // the link and the code can still be used.
  const {isBusy, once} = useOnce()
  // One value feeds both the preview and the save, so what is saved is the card that is shown.
  const card = getStarterPackOgCard(starterPack)
  return (
    <Dialog.ScrollableInner label={t`Share this starter pack`}>
      <View style={a.gap_lg}>
        <View style={a.gap_xs}>
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.leading_tight]}>
            {t`Share this starter pack`}
          </Text>
          <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
            {t`Whoever opens it can follow everybody in it at once.`}
          </Text>
        </View>
        <FadingImage
          source={card}
          style={[a.w_full, a.rounded_md, atoms.bg_contrast_25, {aspectRatio: CARD_ASPECT_RATIO}]}
        />
        <View style={a.gap_sm}>
          <Act
            icon={ChainLink}
            label={t`Share link`}
            color="primary"
            onPress={() => void shareUrl(link, name)}
          />
          <Act icon={QrCodeIcon} label={t`Show QR code`} onPress={onShowCode} />
          <Act
            icon={isBusy ? Loader : Download}
            label={t`Save the picture`}
            disabled={isBusy}
            onPress={() => once(() => save(card))}
          />
        </View>
      </View>
    </Dialog.ScrollableInner>
  )
}
