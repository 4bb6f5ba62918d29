/*
 * Draws the assistant's openers, lines, cards, map and setup states in one column from fixed data.
 * One button drives the top part: a press moves the tool on, gives the opener a new session string
 * and flips the flag that the rising line follows. The opener reports back through onLanded, and
 * that count is the number in the rising line. The rest takes constant props and handlers that do
 * nothing.
 */
import {useLingui} from '@lingui/react'
import {useState} from 'react'
import {View} from 'react-native'
import {BuyerCards} from '@/components/assistant/cards/buyer/BuyerCards'
import {AnswerLine, AskLine} from '@/components/assistant/lines/AskLine'
import {AskOpener, AskRise} from '@/components/assistant/lines/AskOpener'
import {PickupMap} from '@/components/assistant/thread/PickupMap'
import {SetupChoices, SetupFailed, SetupSteps} from '@/components/assistant/thread/setup'
import {Button, ButtonText} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'

const TOOLS = ['ride', 'eat', 'stay', 'do', 'money', 'other']

const CARDS: AnswerCard[] = [
  {type: 'store', name: 'Bowls by Amina', handle: 'amina.test', city: 'Rabat'},
  {type: 'order', orderNumber: 'A-1042', status: 'on_the_way_home', total: 240, currency: 'MAD'},
  {type: 'ride', status: 'matched'},
  {type: 'availability', date: '2030-01-02', tz: 'Africa/Casablanca', slots: []},
]

/**
 * The index is the id and also picks the tool, so 'failed' at 2 becomes {id: '2', status:
 * 'failed', tool: 'look_at_link'}. A fourth status would need a fourth tool: the ! only quiets the
 * type check.
 */
const STEPS = ['done', 'running', 'failed'].map((status, at) => ({
  id: String(at),
  status,
  tool: ['create_business', 'add_items', 'look_at_link'][at]!,
}))

/** The assistant's lines, and what stands under its answers. */
export function AskPieces() {
  const {i18n} = useLingui()
  // Never wrapped here, only where it is used: 7 gives TOOLS[1], 'eat', while the session '7' has
  // not been used before.
  const [at, setAt] = useState(0)
  const [rises, setRises] = useState(true)
  // Counted with an updater function, so a landing reported by an older render's callback still
  // adds to the latest count.
  const [landed, setLanded] = useState(0)
  const next = () => {
    setAt(at + 1)
    setRises(!rises)
  }
  const none = () => {}
  return (
    <View style={a.gap_2xl}>
      <AskOpener
        tool={TOOLS[at % TOOLS.length]!}
        session={String(at)}
        onLanded={() => setLanded(count => count + 1)}
      />
      <AskRise go={rises}>
        <Text>{`${i18n.number(landed)} ↓`}</Text>
      </AskRise>
      <Button label="Next" color="secondary" size="small" onPress={next}>
        <ButtonText>Next</ButtonText>
      </Button>
      <View>
        <AskLine
          live
          text="A haircut tomorrow?"
          label="A haircut tomorrow?"
          hint=""
          onPress={none}
        />
        <AskLine
          searched
          oneLine
          text="tea bowls from the coast, the blue ones and the sand ones"
          when="2h"
          label="tea bowls"
          hint=""
          onPress={none}
        />
      </View>
      <AnswerLine />
      <AnswerLine text="Two people near you have time." />
      <BuyerCards cards={CARDS} />
      <PickupMap at={{lat: 34.02, lng: -6.83}} onMoved={none} />
      <SetupSteps steps={STEPS} />
      <SetupChoices choices={['I bring it', 'By post']} onChoose={none} onPhotos={none} />
      <SetupFailed kind="limit" />
    </View>
  )
}
