/*
 * Opens notices from two buttons and prints the keys of the answers beside them. A press hands one
 * or both requests to showNotice, and each promise adds its key to the shared list of answers when
 * it resolves. The list only grows while the screen is mounted.
 */
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import {type NoticeRequest, showNotice} from '@/components/NoticeSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {Line, useSay} from './pieces'

/**
 * The body is given both as a list of lines, with an empty one between two of them, and as a plain
 * string, so that both forms are drawn.
 */
const en: NoticeRequest[] = [
  {
    title: 'Show you new orders?',
    body: [
      'We tell you when somebody buys from your shop.',
      '',
      'You can change this at any time.',
    ],
    actions: [
      {key: 'on', label: 'Turn on', tone: 'strong'},
      {key: 'later', label: 'Not now'},
    ],
  },
  {
    title: 'Delete this page?',
    body: 'Nobody will be able to open it any more.',
    actions: [
      {key: 'delete', label: 'Delete'},
      {key: 'keep', label: 'Keep it', tone: 'strong'},
    ],
  },
]

const ar: NoticeRequest[] = [
  {
    title: 'هل نخبرك بالطلبات الجديدة؟',
    body: ['نخبرك عندما يشتري أحد من متجرك.', 'يمكنك تغيير ذلك في أي وقت.'],
    actions: [
      {key: 'on', label: 'تشغيل', tone: 'strong'},
      {key: 'later', label: 'ليس الآن'},
    ],
  },
  {
    title: 'حذف هذه الصفحة؟',
    body: 'لن يستطيع أحد فتحها بعد ذلك.',
    actions: [
      {key: 'delete', label: 'حذف'},
      {key: 'keep', label: 'إبقاء', tone: 'strong'},
    ],
  },
]

/** One question, and two in a row. */
export function Notices() {
  const requests = useSay()(en, ar)
  const [answers, setAnswers] = useState<string[]>([])
  // Nothing is awaited between the calls: with a count of 2 the second notice is requested while
  // the first is still unanswered. The answers are added through the updater form, since both
  // promises hold the same render's closure and would otherwise overwrite each other.
  const ask = (count: number) => {
    for (const request of requests.slice(0, count))
      showNotice(request).then(key => setAnswers(all => [...all, String(key)]))
  }
  return (
    <Line>
      {[1, 2].map(count => (
        <Button
          key={count}
          label={`Notices: ${count}`}
          color="secondary"
          size="small"
          onPress={() => ask(count)}
        >
          <ButtonText>{count === 1 ? 'One notice' : 'Two notices in a row'}</ButtonText>
        </Button>
      ))}
      <Text style={a.text_sm}>{answers.join(', ')}</Text>
    </Line>
  )
}
