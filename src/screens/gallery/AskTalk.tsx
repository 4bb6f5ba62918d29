/*
 * Shows short conversations with the assistant, in English or Arabic, together with the sheets and
 * cards that speak in the same manner. The text mostly goes through say, which is given both
 * wordings, while isRTL is handed on separately to the pieces that ask for a direction. Two of the
 * buttons open sheets mounted at the end of the column, and the third calls the app's own opener.
 * Choices, pills and cards get a handler that does nothing, so pressing them leaves the
 * conversation as it is.
 */
import {View} from 'react-native'
import {VornQuestionSheet} from '@/components/assistant/cards/interactive/VornQuestionSheet'
import {
  AiLine,
  Choices,
  Fact,
  Thinking,
  YouLine,
} from '@/components/assistant/conversation-lines/lines'
import {VornQuickSheet} from '@/components/assistant/quick-sheet/VornQuickSheet'
import {BusinessCard} from '@/components/assistant/thread/BusinessCard'
import {Pill} from '@/components/assistant/thread/Pill'
import {Chip, Message, Question, Row, Searched} from '@/components/assistant/thread/parts'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {atoms as a} from '@/components/theme'
import {questionAbout} from '@/state/assistant/quick-entity'
import {useRTL} from '@/state/language/direction'
import {useOpenVorn} from '@/state/studio/open-assistant'
import {useSay} from './pieces'

/**
 * Spread into both sheets and also passed to questionAbout, so the keys have to fit the props of
 * VornQuickSheet as well as that function's second argument.
 */
const BOOK = {documentTitle: 'The Book of Tea', documentAuthor: 'Okakura Kakuzō'}
/**
 * Four entries to go with the pill labelled '4'; the label is written by hand and does not follow
 * the length of this list.
 */
const FACES = ['', '', '', '']
const QUESTION = {type: 'vorn-question', question: 'For whom?', options: [{label: 'For me'}]}
/**
 * Between them the three cover a price alone, a price with a duration, and a duration alone, so
 * the card is drawn with either field left out.
 */
const THINGS = [
  {id: 'bowl', title: 'A bowl', price: 120, currency: 'MAD'},
  {
    id: 'wheel',
    title: 'An afternoon at the wheel',
    price: 350,
    currency: 'MAD',
    durationMinutes: 90,
  },
  {id: 'talk', title: 'A talk', durationMinutes: 120},
]

/** The assistant in passing: small conversations, and screens that speak like one. */
export function AskTalk() {
  const say = useSay()
  const isRTL = useRTL()
  const openVorn = useOpenVorn()
  // Each sheet needs a control of its own: with a shared one, either button would open both
  // sheets. This one belongs to the sheet that gets the book and no question.
  const sheet = Dialog.useDialogControl()
  const about = Dialog.useDialogControl()
  // Built anew on each render, so the question follows a change of reading direction. The name
  // also occurs in the paragraph it is given with.
  const question = questionAbout({name: 'Rikyū', paragraph: 'Rikyū swept the garden.'}, BOOK, isRTL)
  const none = () => {}
  // Without as const the two values would widen to string, and the spread would no longer fit the
  // fixed names that Button accepts.
  const small = {color: 'secondary', size: 'small'} as const
  // These three serve both as the button's label and as its visible text, so the two stay the
  // same. They do not pass through say and remain English in Arabic too.
  const ask = 'Ask about a book'
  const entity = 'Ask about a name in it'
  // Its button wraps openVorn in an arrow function, so the press event is not passed on as an
  // argument; the sheet buttons hand over open directly.
  const studio = 'Open the studio'
  return (
    <View style={a.gap_lg}>
      <Question text={say('Tea by the sea?', 'شاي على البحر؟')} isRTL={isRTL} waiting={false} />
      <Question text={say('Tea by the sea?', 'شاي على البحر؟')} isRTL={isRTL} waiting tabSize />
      <Searched text={say('tea house', 'مقهى شاي')} isRTL={isRTL} waiting={false} />
      <Message role="user" text={say('Where now?', 'إلى أين الآن؟')} isRTL={isRTL} />
      <Message
        role="assistant"
        text={say('To the **harbour**.', 'إلى **المرسى**.')}
        cards={[{type: 'place', name: 'Bab El Had', city: 'Rabat'}]}
        isRTL={isRTL}
      />
      <Row isRTL={isRTL}>
        <Pill label="Amina" avatar="" isRTL={isRTL} onPress={none} />
        <Pill label="4" mark={{kind: 'faces', faces: FACES}} isRTL={isRTL} onPress={none} />
        <Pill
          label={say('Sales', 'المبيعات')}
          mark={{kind: 'spark', values: [2, 5, 3, 8, 13]}}
          isRTL={isRTL}
          onPress={none}
        />
        <Pill
          label={say('On its way', 'في الطريق')}
          mark={{kind: 'glyph', glyph: Car, moving: true}}
          isRTL={isRTL}
          onPress={none}
        />
        <Chip place={{label: say('The harbour', 'المرسى')}} isRTL={isRTL} onPress={none} />
      </Row>
      <AiLine>{say('A parcel waits at the harbour.', 'طرد ينتظر عند المرسى.')}</AiLine>
      <Fact label={say('To walk', 'مشيًا')} value={say('12 min', '12 د')} />
      <Fact strong label={say('You get', 'تربح')} value="35 MAD" />
      <Choices
        choices={[
          {key: 'yes', label: say('I take it', 'آخذه')},
          {key: 'no', label: say('Not now', 'ليس الآن')},
        ]}
        onPick={none}
      />
      <YouLine>{say('I take it', 'آخذه')}</YouLine>
      <Thinking />
      <View style={a.gap_sm}>
        <Button {...small} label={ask} onPress={sheet.open}>
          <ButtonText>{ask}</ButtonText>
        </Button>
        <Button {...small} label={entity} onPress={about.open}>
          <ButtonText>{entity}</ButtonText>
        </Button>
        <Button {...small} label={studio} onPress={() => openVorn()}>
          <ButtonText>{studio}</ButtonText>
        </Button>
      </View>
      <VornQuestionSheet card={QUESTION} onLater={none} />
      <BusinessCard
        name="Bowls by Amina"
        address="mirvak.test/store/amina"
        things={THINGS}
        onShare={none}
        onOpen={none}
      />
      <VornQuickSheet control={sheet} {...BOOK} />
      <VornQuickSheet control={about} {...BOOK} question={question} />
    </View>
  )
}
