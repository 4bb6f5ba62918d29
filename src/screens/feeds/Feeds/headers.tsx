import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ListMagnifyingGlass_Stroke2_Corner0_Rounded as Discover} from '@/components/icons/ListMagnifyingGlass'
import {ListSparkle_Stroke2_Corner0_Rounded as Own} from '@/components/icons/ListSparkle'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {IconCircle} from '@/components/studio-kit/IconCircle'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

function SectionHead({icon, title, words}: {icon: IconComponent; title: string; words: string}) {
  const {text_contrast_high} = useTheme().atoms
  return (
    <View style={[useReading().rowBack, a.align_center, a.gap_md, a.px_lg, a.py_lg]}>
      <IconCircle icon={icon} size="lg" />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.leading_tight]}>
          {title}
        </Text>
        <Text style={[a.text_md, a.leading_snug, text_contrast_high]}>{words}</Text>
      </View>
    </View>
  )
}

export function FeedsSavedHeader() {
  const {t} = useLingui()
  return (
    <SectionHead
      icon={Own}
      title={t`Your feeds`}
      words={t`All that you have saved, in one place.`}
    />
  )
}

export function FeedsAboutHeader() {
  const {t} = useLingui()
  return (
    <SectionHead
      icon={Discover}
      title={t`Discover new feeds`}
      words={t`Somebody picks the posts, you read along.`}
    />
  )
}
