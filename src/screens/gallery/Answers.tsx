import {View} from 'react-native'
import {AiEngineRows} from '@/components/assistant/engine-rows/AiEngineRows'
import {AssistantVoiceRows} from '@/components/assistant/engine-rows/AssistantVoiceRows'
import {VornMarkdown} from '@/components/assistant/markdown/VornMarkdown'
import {atoms as a} from '@/components/theme'
import {AskCards} from './AskCards'
import {AskPieces} from './AskPieces'
import {AskTalk} from './AskTalk'

const ENGLISH = `## A day in *Rabat*
Begin at the **harbour**, before the sun is up. Bring a bag: \`medina\` streets have no lids.

1. Bread at [Youssef's](x), still warm
2. Tea, and then
   - a bowl from Amina
   - another one, in blue
10. The sea

\`\`\`json
{"tea": "mint", "sugar": 3, "bowls": ["blue", "sand", "olive", "honest"]}
\`\`\``

const ARABIC = `## يوم في *الرباط*
ابدأ من **المرسى** قبل الشروق، ومعك كيس من \`medina\`.

1. خبز من عند [يوسف](x)
2. شاي، ثم
   - وعاء من عند أمينة
   - وآخر أزرق

\`\`\`
{"tea": "mint"}
\`\`\``

/** What the assistant says, each in its own direction. */
export const Answers = () => (
  <View style={a.gap_2xl}>
    <VornMarkdown text={ENGLISH} />
    <VornMarkdown text={ARABIC} />
    <AskPieces />
    <AskCards />
    <AskTalk />
    <AiEngineRows />
    <AssistantVoiceRows />
  </View>
)
