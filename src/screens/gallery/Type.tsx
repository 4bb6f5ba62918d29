/*
 * Sets out the text styles from the largest to the smallest, each on a phrase in the reading that
 * `say` picks, with figures left the same in both.
 */
import {View} from 'react-native'
import {H3, P, Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSay} from './pieces'

/** Every size with its weight, and the body text. */
export function Type() {
  // This colour comes from the current theme, while the sizes and weights in `a` are fixed.
  const {atoms} = useTheme()
  const say = useSay()
  // `tabular` gives digits one width, so figures line up. In the emoji line the English part ends
  // in a space before the bold word; the Arabic one does not, as its “and” is written joined to
  // the next word.
  return (
    <View style={a.gap_md}>
      <Text style={[a.text_4xl, a.font_bold]}>
        {say('Good evening, Amina', 'مساء الخير يا أمينة')}
      </Text>
      <Text style={[a.text_3xl, a.font_bold]}>
        {say('Hand-thrown tea bowl', 'وعاء شاي مصنوع باليد')}
      </Text>
      <H3>{say('What people say about it', 'ماذا يقول الناس عنه')}</H3>
      <Text style={[a.text_xl, a.font_semi_bold, a.tabular]}>240 MAD</Text>
      <Text style={[a.text_lg, a.font_semi_bold]}>{say('Hold for me', 'احجزه لي')}</Text>
      <P>
        {say(
          'Six in the morning at the harbour. The first boats bring sardines, the second one brings the gossip.',
          'السادسة صباحًا في الميناء. أول القوارب يحمل السردين، والثاني يحمل الأخبار.',
        )}
      </P>
      <P emoji>
        {say('With emoji 🍵 ✨ and ', 'مع رموز 🍵 ✨ و')}
        <Text style={a.font_bold}>{say('bold', 'خط عريض')}</Text>
      </P>
      <Text style={[a.text_sm, atoms.text_contrast_medium]}>
        {say('Rabat · ships in 2 days', 'الرباط · يُشحن خلال يومين')}
      </Text>
      <Text style={[a.text_xs, a.font_semi_bold, a.tabular]}>128 · 1.2K · 09:41</Text>
      <Text style={[a.text_2xs, a.font_medium]}>{say('Today', 'اليوم')}</Text>
    </View>
  )
}
