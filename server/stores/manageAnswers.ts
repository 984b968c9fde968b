import * as api from '@/api/storeManage'
import { answer } from '../answer'

answer(api.storeInfo, () => null)
