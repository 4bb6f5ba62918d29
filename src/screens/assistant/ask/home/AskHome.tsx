import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, ScrollView, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Moon_Stroke2_Corner0_Rounded as Moon} from '@/components/icons/Moon'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {useReading} from '@/components/kit/reading'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {Icon, type KitIcon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type AssistantAct, type VornIdea, vornIdeas} from '@/lib/assistant/ideas/ideas'
import {greetingOf} from '@/state/assistant/ask/greeting/hello'
import type {SellerRole} from '@/state/assistant/talk/seller-role'
import {useTickEveryMinute} from '@/state/device/tick'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {type SellerChip, sellerChips, sellerSubline} from '../seller/chips'

const ICONS: Record<AssistantAct['kind'], KitIcon> = {
  eat: BowlIcon,
  stay: Moon,
  do: Ticket,
  ask: Sparkle,
  ride: Car,
  list: Camera,
  sell: Bag,
}

interface Props {
  role: SellerRole
  isStill: boolean
  onIdea: (idea: VornIdea) => void
  onChip: (chip: SellerChip) => void
}

let visits = 0
const nextVisit = () => visits++
/** With what else stands here, they are to fit on a small phone. */
const MOST_IDEAS = 4

/** Before the first question: a hello, and what one could ask for now. */
export function AskHome({role, isStill, onIdea, onChip}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row, selfStart} = useReading()
  const now = new Date(useTickEveryMinute())
  const [turn] = useState(nextVisit)
  const {data: profile} = useProfileQuery({did: useSession().currentAccount?.did})
  const [first = ''] = profile?.displayName?.trim().split(/\s+/) ?? []
  const ideas = vornIdeas({i18n, now, turn, hasShop: role === 'seller'}).slice(0, MOST_IDEAS)
  const about = sellerSubline(i18n, role)
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[a.flex_grow, a.justify_end, a.px_lg, a.gap_xl, a.pt_lg, a.pb_lg]}
    >
      <View style={[a.flex_1, a.justify_center, a.gap_sm, {minHeight: 160}]}>
        <View style={selfStart}>
          <AskMirvakMark size={52} paused={isStill} />
        </View>
        <Text
          accessibilityRole="header"
          style={[a.text_4xl, a.font_bold, a.leading_tight, a.pt_sm]}
        >
          {greetingOf(t, first, now)}
        </Text>
        {!!about && (
          <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>{about}</Text>
        )}
      </View>
      <View>
        {ideas.map(idea => (
          <Idea key={idea.text} idea={idea} onPress={() => onIdea(idea)} />
        ))}
      </View>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {sellerChips(i18n, role).map(chip => (
          <Button
            key={chip.key}
            label={chip.text}
            color={chip.smart ? 'primary_subtle' : 'secondary'}
            size="small"
            onPress={() => onChip(chip)}
          >
            {chip.key === 'photo' && <ButtonIcon icon={Camera} />}
            <ButtonText>{chip.text}</ButtonText>
          </Button>
        ))}
      </View>
    </ScrollView>
  )
}

function Idea({idea: {text, act, smart}, onPress}: {idea: VornIdea; onPress: () => void}) {
  const {row} = useReading()
  const {atoms, palette} = useTheme()
  const playHaptic = useHaptics()
  return (
    <Pressable
      role="button"
      accessibilityLabel={text}
      onPress={() => {
        playHaptic('Light')
        onPress()
      }}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        {minHeight: 48},
        pressed && {opacity: 0.5},
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 34, height: 34},
          smart ? {backgroundColor: palette.primary_50} : atoms.bg_contrast_50,
        ]}
      >
        <Icon icon={ICONS[act.kind]} tone={smart ? 'accent' : undefined} />
      </View>
      <Text style={[a.flex_1, a.text_md, smart && a.font_medium]}>{text}</Text>
    </Pressable>
  )
}
