import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {FIELD_INSET, ISLAND_SIDE} from '@/components/island/measures'
import {useReading} from '@/components/kit/reading'
import {KnownFollowers} from '@/components/people/KnownFollowers'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsDark, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {announce} from '@/platform/accessibility'
import type {NetworkConvoState} from '@/state/messages/network/state'
import {useOwnConvoPart} from '@/state/messages/own/provider'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useAcceptOverride} from '../list/accept-override'
import {AcceptChatButton, RejectMenu} from './buttons'

/** Stands in the field's place until the user has taken up a request. */
export function ChatStatusInfo({convoState}: {convoState: NetworkConvoState | undefined}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const isDark = useIsDark()
  const reading = useReading()
  const did = useSession().currentAccount?.did
  const own = useOwnConvoPart(({convo}) => ({convo}))
  const {setAcceptOverride} = useAcceptOverride()
  const convo = convoState?.convo
  const other = (convo ?? own?.convo)?.members.find(member => member.did !== did)
  const {data} = useProfileQuery({did: other?.did})
  const opts = useModerationOpts()
  const profile = (data ?? other) as AnyProfileView | undefined
  if (!profile || !opts) return null
  const name = createSanitizedDisplayName(
    profile,
    true,
    moderateProfile(profile, opts).ui('displayName'),
  )
  // A group's is only made up for the views: the network's chat doesn't know it.
  const isGroup = own?.convo?.type === 'group'
  const chat = {convo: isGroup ? undefined : convo, own: own?.convo, currentScreen: 'conversation'}
  return (
    <View style={[styles.card, atoms.bg, atoms.border_contrast_low, isDark && styles.dark]}>
      <View style={[styles.words, reading.alignStart]}>
        <Text emoji accessibilityRole="header" numberOfLines={2} style={styles.title}>
          {t`${name} wants to write to you`}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {displayHandle(profile.handle)}
        </Text>
        <KnownFollowers profile={profile} moderationOpts={opts} />
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {t`Accept to reply. Nobody is told if you don’t.`}
        </Text>
      </View>
      <View style={[reading.row, a.align_center, a.gap_sm]}>
        <RejectMenu
          {...chat}
          profile={profile}
          showDeleteConvo
          renderTrigger={({props}) => (
            <Pressable
              {...props}
              testID="requestMenu"
              style={({pressed}) => [styles.more, atoms.bg_contrast_50, pressed && styles.pressed]}
            >
              <Dots size="md" fill={atoms.text.color} />
            </Pressable>
          )}
        />
        <AcceptChatButton
          {...chat}
          size="large"
          style={styles.accept}
          onAcceptConvo={() => {
            setAcceptOverride(true)
            announce(t`You can reply now`)
          }}
          onError={() => setAcceptOverride(false)}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    marginHorizontal: ISLAND_SIDE + FIELD_INSET,
    borderRadius: 26,
    borderWidth: StyleSheet.hairlineWidth,
    padding: 14,
    gap: 14,
    boxShadow: '0 6px 18px rgba(0,0,0,0.08)',
  },
  dark: {boxShadow: '0 6px 18px rgba(0,0,0,0.4)'},
  words: {gap: 6, paddingHorizontal: 4},
  title: {fontSize: 16, fontWeight: '600', letterSpacing: -0.2},
  more: {width: 46, height: 46, borderRadius: 23, alignItems: 'center', justifyContent: 'center'},
  pressed: {opacity: 0.8, transform: [{scale: 0.98}]},
  accept: {height: 46, borderRadius: 23},
})
