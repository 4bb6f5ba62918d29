import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {Image} from 'expo-image'
import type {ComponentProps} from 'react'
import {StyleSheet, type TextStyle, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {GlobeIcon} from '@/components/icons/GlobeIcon'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import {ShareRIcon} from '@/components/icons/ShareRIcon'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {
  SHEET,
  type SheetIcon,
  SheetNoteText,
  SheetScroll,
  useSheetAction,
  useSheetHead,
  useSheetInk,
} from '@/components/MirvakSheet'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {type PageSection, publishPage} from '@/lib/business/api/pages'
import {shareUrl} from '@/lib/links/share'
import {secureUrl} from '@/lib/links/urls'
import {Abreast, ActionPill} from '@/shell/bottom-bar/plus/kit'
import type {PlusPageProps} from '@/shell/bottom-bar/plus/PlusPage'
import {Waiting} from '@/shell/bottom-bar/plus/pieces'
import {
  pageAddress,
  pageIsEmpty,
  pageQueryOptions,
  usePageMutation,
} from '@/state/business/queries/pages'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useWhyNot} from './why-not'

/** Stands in an icon's place while its work is done. */
const Working = (({style}: ComponentProps<SheetIcon>) => {
  const {color} = (StyleSheet.flatten(style) ?? {}) as TextStyle
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      <Loader size="md" fill={typeof color === 'string' ? color : undefined} />
    </View>
  )
}) as SheetIcon

/** A page of a business on the web, as it stands. */
export function ProjectPagePage({route, push}: PlusPageProps) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const openLink = useOpenLink()
  const {quiet} = useSheetInk()
  const {textStart} = useReading()
  const {id, pageId} = route as Extract<typeof route, {name: 'project-page'}>
  const {data: page, error, refetch} = useQuery(pageQueryOptions(pageId))
  const {isBusy, publish} = usePublish({projectId: id, pageId})

  useSheetHead(page ? (page.slug ? page.title || t`Page` : t`Home page`) : t`Page`)
  const settings = {
    icon: Gear,
    label: t`Settings`,
    hint: t`The page’s name, and whether it is on the web`,
    testID: 'pageSettings',
    onPress: () => push({name: 'project-page-settings', id, pageId}),
  }
  useSheetAction(page ? settings : null)

  if (!page) {
    return (
      <SheetScroll>
        <Waiting error={error} retry={() => void refetch()} />
      </SheetScroll>
    )
  }
  const address = page.published ? secureUrl(page.url) : undefined
  return (
    <SheetScroll>
      <Text style={[styles.where, textStart, {color: quiet}]}>
        {address ? pageAddress(address) : t`Not on the web yet`}
      </Text>
      <Abreast wraps>
        {address ? (
          <>
            <ActionPill
              testID="pageOpen"
              icon={GlobeIcon}
              label={t`Open`}
              hint={t`Opens the page on the web`}
              onPress={() => {
                haptic('Light')
                void openLink(address)
              }}
            />
            <ActionPill
              testID="pageShare"
              icon={ShareRIcon}
              label={t`Share`}
              hint={t`Sends its address to somebody`}
              onPress={() => {
                haptic('Light')
                void shareUrl(address, page.title)
              }}
            />
          </>
        ) : (
          <ActionPill
            testID="pagePublish"
            icon={isBusy ? Working : GlobeIcon}
            label={isBusy ? t`Publishing…` : t`Publish`}
            hint={t`Puts the page on the web`}
            onPress={publish}
          />
        )}
      </Abreast>
      {pageIsEmpty(page) ? (
        <SheetNoteText>{t`There is nothing on this page yet.`}</SheetNoteText>
      ) : (
        page.sections.map((section, at) => <Piece key={at} {...section} />)
      )}
    </SheetScroll>
  )
}

function usePublish(which: {projectId: string; pageId: string}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const whyNot = useWhyNot()
  const {isBusy, once} = useOnce()
  const {data, refetch} = useQuery(pageQueryOptions(which.pageId))
  const {mutateAsync} = usePageMutation(which, publishPage)
  const publish = () =>
    once(async () => {
      haptic('Light')
      const content = data ?? (await refetch()).data
      if (content && pageIsEmpty(content)) {
        Toast.show(t`There is nothing on this page to publish yet`, {type: 'error'})
        return
      }
      try {
        await mutateAsync()
        Toast.show(t`The page is on the web`, {type: 'success'})
      } catch (error) {
        const text = t`The page was not published. Please try again.`
        Toast.showError(error, whyNot(error, text))
      }
    })
  return {isBusy, publish}
}

function Piece({title, text, image}: PageSection) {
  const {ink, quiet, button} = useSheetInk()
  const {textStart} = useReading()
  return (
    <View style={[styles.piece, {backgroundColor: button}]}>
      {!!image && (
        <Image
          accessibilityIgnoresInvertColors
          source={{uri: image}}
          contentFit="cover"
          transition={160}
          style={styles.image}
        />
      )}
      <View style={styles.words}>
        {!!title && (
          <Text emoji style={[a.text_xl, a.font_bold, textStart, {color: ink}]}>
            {title}
          </Text>
        )}
        {!!text && (
          <Text emoji style={[a.text_md, a.leading_snug, textStart, {color: quiet}]}>
            {text}
          </Text>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  where: {fontSize: 15, lineHeight: 20, paddingHorizontal: SHEET.SIDE, paddingBottom: 10},
  piece: {
    marginHorizontal: SHEET.SIDE,
    marginBottom: 12,
    borderRadius: 18,
    borderCurve: 'continuous',
    overflow: 'hidden',
  },
  image: {width: '100%', aspectRatio: 16 / 9},
  words: {padding: 16, gap: 4},
})
