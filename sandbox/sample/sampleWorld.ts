import type { World } from '../world';
import './bulk';
import { addSampleRequests } from './buyerRequests';
import { addSampleContracts } from './contracts';
import { addMilestoneDisputes } from './disputes';
import { addKeepsakes } from './keepsakes';
import { addMoneyRows } from './moneyRows';
import { addSampleOrders } from './orders';
import { addOwnServices } from './ownServices';
import { addPayoutAccounts } from './payoutAccounts';
import { addSamplePeople } from './people';
import { addPortfolios } from './portfolios';
import { addProjectMarket } from './projectMarket';
import { addSampleProjects } from './projects';
import { addSampleCategories, addSampleServices, addServiceReviews } from './services';

/** The sample world as it is at the start and after each reset. */
export function fillWorld(world: World): void {
  addSamplePeople(world);
  addSampleCategories(world);
  addSampleServices(world);
  addOwnServices(world);
  addPortfolios(world);
  addSampleOrders(world);
  addPayoutAccounts(world);
  addMoneyRows(world);
  addSampleProjects(world);
  addProjectMarket(world);
  addSampleContracts(world);
  addMilestoneDisputes(world);
  addSampleRequests(world);
  addKeepsakes(world);
  addServiceReviews(world);
}
