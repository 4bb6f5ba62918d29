import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, StyleSheet, TextInput, View} from 'react-native'
import {Still} from '@/components/forms/Still'
import {DoorMark} from '@/components/glass/DoorMark'
import {Mic_Stroke2_Corner0_Rounded as Talk} from '@/components/icons/Mic'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {StreamingLive_Stroke2_Corner0_Rounded as Video} from '@/components/icons/StreamingLive'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Glass} from '@/components/live/Glass'
import {LIVE} from '@/components/live/look'
import {callOf} from '@/components/live/Speaker'
import {Waiting} from '@/components/live/Waiting'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, resolveTextStyle, ThemeProvider, useAlf} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {LONGEST_TITLE} from '@/lib/live/limits'
import {hasArabicChars} from '@/locale/direction'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {KeyboardAvoidingView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useBlackWindow} from '@/screens/videos/VideoFeed/useBlackWindow'
import type {useOpenForm} from '@/state/kept-forms'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {startSpace} from '@/state/talks/start'

export interface Choice {
  title: string
  medium: 'video' | 'talk'
}

interface Props {
  /** What stands in it. It outlives the page: a live that still runs is asked about in its place. */
  written: Pick<ReturnType<typeof useOpenForm<Choice>>, 'form' | 'change'>
  /** It was pressed, and waits for what has to be known first. */
  isBusy?: boolean
  onStart: (choice: Choice) => void
  onClose: () => void
}

/** What the live is called, and what it carries. One press more, and one is on air. */
export const BeforeStart = (props: Props) => (
  <ThemeProvider theme="dark">
    <Page {...props} />
  </ThemeProvider>
)

function Page({written: {form, change}, isBusy = false, onStart, onClose}: Props) {
  const {t} = useLingui()
  useBlackWindow(true)
  useEnableKeyboardControllerScreen(true)
  const {top, bottom} = useSafeAreaInsets()
  const {row, atEnd} = useReading()
  const {fonts} = useAlf()
  const {currentAccount} = useSession()
  const navigation = useNavigationDeduped()
  const {data: own} = useProfileQuery({did: currentAccount?.did})
  const {title: typed, medium} = form
  const name = callOf(own ?? currentAccount)
  const usual = t`${name}’s live`
  const media = [
    {key: 'video', label: t`Video`, Icon: Video},
    {key: 'talk', label: t({message: 'Talk', context: 'A live with sound alone'}), Icon: Talk},
  ] as const
  return (
    <View testID="liveBefore" style={[a.flex_1, {backgroundColor: LIVE.night}]}>
      <Waiting avatar={own?.avatar} />
      <KeyboardAvoidingView behavior="padding" style={a.flex_1}>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
          <Still
            isOn={isBusy}
            style={[styles.page, a.align_center, a.justify_center, a.px_2xl, a.py_lg, a.gap_xl]}
          >
            <UserAvatar noBorder size={96} avatar={own?.avatar} name={name} />
            <Glass radius={18} style={[row, a.align_center, styles.field]}>
              <TextInput
                testID="liveTitle"
                accessibilityLabel={t`Title of your live`}
                value={typed}
                onChangeText={title => change({title})}
                placeholder={usual}
                placeholderTextColor={LIVE.quiet}
                selectionColor={LIVE.white}
                maxLength={LONGEST_TITLE}
                returnKeyType="done"
                multiline
                submitBehavior="blurAndSubmit"
                style={[
                  a.flex_1,
                  resolveTextStyle({...WORDS}, fonts, hasArabicChars(typed || usual)),
                  styles.title,
                ]}
              />
              <View>
                <Pencil width={18} fill={LIVE.quiet} />
              </View>
            </Glass>
            {startSpace.isFilled() && (
              <Glass radius={24} style={[row, styles.media]}>
                {media.map(({key, label, Icon}) => {
                  const isChosen = key === medium
                  const color = isChosen ? LIVE.night : LIVE.white
                  return (
                    <Pressable
                      key={key}
                      testID={`liveMedium-${key}`}
                      role="radio"
                      aria-checked={isChosen}
                      accessibilityLabel={label}
                      onPress={() => change({medium: key})}
                      style={[
                        row,
                        a.align_center,
                        a.justify_center,
                        styles.medium,
                        isChosen && {backgroundColor: LIVE.white},
                      ]}
                    >
                      <Icon width={18} fill={color} />
                      <Text style={[a.text_md, a.font_semi_bold, {color}]}>{label}</Text>
                    </Pressable>
                  )
                })}
              </Glass>
            )}
          </Still>
          <View style={[a.px_2xl, a.gap_md, {paddingBottom: bottom + 12}]}>
            <Text style={[a.text_sm, a.text_center, {color: LIVE.quiet}]}>
              {medium === 'video'
                ? t`Everybody can watch. Your camera and microphone will turn on.`
                : t`Everybody can listen, and you can keep using the app.`}
            </Text>
            <Pressable
              testID="liveGo"
              accessibilityRole="button"
              accessibilityLabel={t`Go live`}
              aria-busy={isBusy}
              disabled={isBusy}
              onPress={() => onStart({title: typed.trim() || usual, medium})}
              style={({pressed}) => [
                a.align_center,
                a.justify_center,
                styles.go,
                pressed && {opacity: 0.6},
              ]}
            >
              {isBusy ? (
                <Loader size="md" style={{color: LIVE.white}} />
              ) : (
                <Text style={styles.goLabel}>{t`Go live`}</Text>
              )}
            </Pressable>
            {!IS_GAMES_APP && (
              <Pressable
                testID="liveLater"
                accessibilityRole="button"
                hitSlop={4}
                onPress={() => navigation.push('Schedule', {title: typed.trim() || usual})}
                style={({pressed}) => [a.self_center, a.py_sm, a.px_lg, pressed && {opacity: 0.6}]}
              >
                <Text style={[a.text_md, a.font_semi_bold, a.text_center, {color: LIVE.white}]}>
                  {t`Plan it for later`}
                </Text>
              </Pressable>
            )}
          </View>
        </ScrollView>
      </KeyboardAvoidingView>
      <Pressable
        testID="liveBack"
        accessibilityRole="button"
        accessibilityLabel={t`Close`}
        hitSlop={8}
        onPress={onClose}
        style={[a.absolute, {top: top + 10}, atEnd(LIVE.SIDE)]}
      >
        <Glass radius={18} style={[a.align_center, a.justify_center, {width: 36, height: 36}]}>
          <View>
            <DoorMark face="close" color={LIVE.white} />
          </View>
        </Glass>
      </Pressable>
    </View>
  )
}

const WORDS = {fontSize: 18, lineHeight: 24, fontWeight: '700'} as const

const styles = StyleSheet.create({
  page: {flexGrow: 1},
  field: {alignSelf: 'stretch', paddingHorizontal: 16, paddingVertical: 14, gap: 14},
  title: {color: LIVE.white, textAlign: 'center', padding: 0},
  media: {padding: 4, gap: 4},
  medium: {height: 40, borderRadius: 20, paddingHorizontal: 18, gap: 6},
  go: {height: 54, borderRadius: 27, backgroundColor: LIVE.air},
  goLabel: {color: LIVE.white, fontSize: 17, lineHeight: 22, fontWeight: '800'},
})
