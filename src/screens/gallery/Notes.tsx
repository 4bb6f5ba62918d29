/*
 * Shows one sentence in each admonition tone, then a warning assembled from the separate parts so
 * that it can carry a button, then a divider and an empty state. Every text goes through say,
 * which is handed the English and the Arabic wording and gives back one of them. The buttons are
 * there to be looked at: their handlers do nothing.
 */
import {View} from 'react-native'
import {ButtonText} from '@/components/Button/Button'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import * as Admonition from '@/components/notes/Admonition'
import {Divider} from '@/components/notes/Divider'
import {Empty} from '@/components/notes/Empty'
import {atoms as a} from '@/components/theme'
import {useSay} from './pieces'

/**
 * The order here is the order on the page, and each name doubles as the React key, so a name may
 * stand only once.
 */
const types = ['info', 'tip', 'warning', 'error', 'apology'] as const

export function Notes() {
  const say = useSay()
  const text = say(
    'People who follow you see this at the top of their day.',
    'يرى متابعوك هذا في أعلى يومهم.',
  )
  const action = say('Change it', 'تغيير')
  return (
    <View style={a.gap_md}>
      {types.map(type => (
        <Admonition.Admonition key={type} type={type}>
          {text}
        </Admonition.Admonition>
      ))}
      <Admonition.Outer type="warning">
        <Admonition.Row>
          <Admonition.Icon />
          <Admonition.Content>
            <Admonition.Text>{text}</Admonition.Text>
          </Admonition.Content>
          <Admonition.Button label={action} color="secondary" size="small" onPress={() => {}}>
            <ButtonText>{action}</ButtonText>
          </Admonition.Button>
        </Admonition.Row>
      </Admonition.Outer>
      <Divider />
      <Empty
        icon={Glass}
        sentence={say('No shop sells this yet.', 'لا يبيع أي متجر هذا بعد.')}
        action={{label: say('Tell me when one does', 'أخبرني عندما يتوفر'), onPress: () => {}}}
      />
    </View>
  )
}
