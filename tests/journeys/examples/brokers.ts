/*
 * Opens the brokers' pages, most of them as a guest who follows a broker's link.
 */
import type { Examples } from '../examples'

/**
 * The referring broker. caseStudyDetail puts its own id in front: id=7602&refereeId=600010004.
 */
const query = 'refereeId=600010004'

export default {
  'stemCells/physicianBrokerPromotion': { user: 'agent' },
  'stemCells/promotionPage': { query, user: '', sees: '添加经纪人' },
  'stemCells/medicalTeam': { query, user: '', sees: '沈知衡' },
  'vesperSea/caseStudy': { query, user: '', sees: '久坐程序员' },
  'vesperSea/caseStudyDetail': { query: `id=7602&${query}`, user: '', sees: '调理经过' },
  'vesperSea/contactClinic': { query, user: '', sees: '微信扫码或长按识别即可预约诊疗' },
  'vesperSea/vesperSeaExtend': { query, sees: '保存海报' },
} satisfies Examples
